import type { AddressesActions } from './addresses'
import type { AfterSaleActions } from './afterSale'
import type { AuctionsActions } from './auctions'
import type { BargainsActions } from './bargains'
import type { BranchesActions } from './branches'
import type { CartActions } from './cart'
import type { CheckoutActions } from './checkout'
import type { CollectionsActions } from './collections'
import type { CommentsActions } from './comments'
import type { CommissionActions } from './commission'
import type { FlashSalesActions } from './flashSales'
import type { FreightActions } from './freight'
import type { FundsActions } from './funds'
import type { CouponsActions } from './coupons'
import type { GoodsActions } from './goods'
import type { GroupsActions } from './groups'
import type { HomeActions } from './home'
import type { ListsActions } from './lists'
import type { LoginActions } from './login'
import type { MerchandiseActions } from './merchandise'
import type { MembershipActions } from './membership'
import type { MerchantActions } from './merchant'
import type { OpeningsActions } from './openings'
import type { OrdersActions } from './orders'
import type { PasswordActions } from './passwords'
import type { PhonesActions } from './phones'
import type { ProductActivitiesActions } from './productActivities'
import type { PlatformActivitiesActions } from './platformActivities'
import type { PointsActions } from './points'
import type { PointsMallActions } from './pointsMall'
import type { SearchActions } from './search'
import type { ShopCouponsActions } from './shopCoupons'
import type { ShopCustomersActions } from './shopCustomers'
import type { ShopperActions } from './shopper'
import type { ShopperMessagesActions } from './shopperMessages'
import type { ShopsActions } from './shops'
import type { SoldOrdersActions } from './soldOrders'
import type { StartActions } from './start'
import type { UploadsActions } from './uploads'
import type { WalletActions } from './wallet'

/** Every operation of the action API, named area/operation; success is `code` 200. */
export interface ActionApi extends
  AddressesActions,
  AfterSaleActions,
  AuctionsActions,
  BargainsActions,
  BranchesActions,
  CartActions,
  CheckoutActions,
  CollectionsActions,
  CommentsActions,
  CommissionActions,
  FlashSalesActions,
  FreightActions,
  FundsActions,
  CouponsActions,
  GoodsActions,
  GroupsActions,
  HomeActions,
  ListsActions,
  LoginActions,
  MerchandiseActions,
  MembershipActions,
  MerchantActions,
  OpeningsActions,
  OrdersActions,
  PasswordActions,
  PhonesActions,
  PlatformActivitiesActions,
  PointsActions,
  PointsMallActions,
  ProductActivitiesActions,
  SearchActions,
  ShopCouponsActions,
  ShopCustomersActions,
  ShopperActions,
  ShopperMessagesActions,
  ShopsActions,
  SoldOrdersActions,
  StartActions,
  UploadsActions,
  WalletActions {}
