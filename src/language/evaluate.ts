import { pack, t } from './pack'

/** What buyers say about goods: reading, writing, and the thanks. */
export const evaluate = pack({
  evaluate: {
    title: t('用户评价', 'Reviews'),
    whole: t('全部', 'All'),
    Favorable_comments: t('好评', 'Good'),
    Medium_evaluation: t('中评', 'Fair'),
    negative_comment: t('差评', 'Bad'),
    yes_img: t('有图', 'With pictures'),
    anonymous: t('匿名用户', 'Somebody'),
    size: t('规格', 'Bought'),
    business_huifu: t('商家回复', 'The shop'),
    unfold: t('展开', 'More'),
    add_comments: t('追加评价', 'Added later'),
    none: t('还没有评价', 'No reviews yet'),
  },
  evaluating: {
    title: t('发表评价', 'Write a review'),
    title2: t('追加评价', 'Add to your review'),
    shop_pf: t('商品评分', 'Your rating'),
    guige: t('规格', 'Bought'),
    evaluate_placeholder: t('说说使用感受，帮助更多人', 'How do you like it?'),
    add_img: t('添加图片', 'Pictures'),
    upload_img: t('上传图片', 'Add'),
    anonymous: t('匿名评价', 'Without my name'),
    Submit: t('发表评价', 'Publish'),
    empty: t('请写下您的评价', 'Write a few words first'),
    uploading: t('上传中...', 'Uploading...'),
  },
  evaluatEnd: {
    title: t('评价成功', 'Thank you'),
    return_home: t('返回首页', 'Back to the mall'),
  },
})
