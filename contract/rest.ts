import type { AccountApi } from './account'
import type { AllocationApi } from './allocation'
import type { AppointmentsApi } from './appointments'
import type { CardsApi } from './cards'
import type { CareRecordsApi } from './careRecords'
import type { CollegeApi } from './college'
import type { CustomerRecordApi } from './customerRecord'
import type { CustomersApi } from './customers'
import type { CustomTasksApi } from './customTasks'
import type { ArticlesApi } from './articles'
import type { BrandsApi } from './brands'
import type { ContractsApi } from './contracts'
import type { DeviceApi } from './device'
import type { DiariesApi } from './diaries'
import type { EstimateApi } from './estimate'
import type { GuidesApi } from './guides'
import type { InvitationsApi } from './invitations'
import type { LoginApi } from './login'
import type { MaterialsApi } from './materials'
import type { MerchantApi } from './merchant'
import type { MediaLabelsApi } from './mediaLabels'
import type { OrderStatisticsApi } from './orderStatistics'
import type { PlansApi } from './plans'
import type { PortraitsApi } from './portraits'
import type { ProductActivitiesApi } from './productActivities'
import type { PromotedGoodsApi } from './promotedGoods'
import type { QuestionnairesApi } from './questionnaires'
import type { RankingsApi } from './rankings'
import type { RegistrationApi } from './registration'
import type { ReportFeedApi, ReportsApi } from './reports'
import type { ResultsApi } from './results'
import type { RewardsApi } from './rewards'
import type { ScoresApi } from './scores'
import type { ServicesApi } from './services'
import type { ShiftsApi } from './shifts'
import type { SharingApi } from './sharing'
import type { SharedStoresApi } from './sharedStores'
import type { SoldOrdersApi } from './soldOrders'
import type { SpecialDatesApi } from './specialDates'
import type { StaffApi } from './staff'
import type { StaffAccountsApi } from './staffAccounts'
import type { StagesApi } from './stages'
import type { StoresApi } from './stores'
import type { StoreTablesApi } from './storeTables'
import type { TagsApi } from './tags'
import type { DashboardApi } from './dashboard'
import type { MessagesApi } from './messages'
import type { RecordsApi } from './records'
import type { TaskGuideApi } from './taskGuide'
import type { TeachingApi } from './teaching'
import type { TasksApi } from './tasks'
import type { TrainingApi } from './training'
import type { UploadsApi } from './uploads'

/** Every path of the REST API; success is `code` 0. */
export interface RestApi extends
  AccountApi,
  AllocationApi,
  AppointmentsApi,
  ArticlesApi,
  BrandsApi,
  CardsApi,
  CareRecordsApi,
  CollegeApi,
  ContractsApi,
  CustomerRecordApi,
  CustomersApi,
  CustomTasksApi,
  DeviceApi,
  DiariesApi,
  EstimateApi,
  GuidesApi,
  InvitationsApi,
  LoginApi,
  MaterialsApi,
  MediaLabelsApi,
  MerchantApi,
  OrderStatisticsApi,
  PlansApi,
  PortraitsApi,
  ProductActivitiesApi,
  PromotedGoodsApi,
  QuestionnairesApi,
  RankingsApi,
  RegistrationApi,
  ReportFeedApi,
  ReportsApi,
  ResultsApi,
  RewardsApi,
  ScoresApi,
  ServicesApi,
  ShiftsApi,
  SharedStoresApi,
  SharingApi,
  SoldOrdersApi,
  SpecialDatesApi,
  StaffAccountsApi,
  StaffApi,
  StagesApi,
  StoresApi,
  StoreTablesApi,
  TagsApi,
  DashboardApi,
  MessagesApi,
  RecordsApi,
  TaskGuideApi,
  TasksApi,
  TeachingApi,
  TrainingApi,
  UploadsApi {}
