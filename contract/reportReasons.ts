/** Reasons to report a user or a post. A request names its reason by the position in this list, from 1. */
export const REPORT_REASONS = [
  '涉及政治',
  '色情低俗内容',
  '未成年',
  '传播危害未成年身心健康内容',
  '广告营销信息',
  '不文明语言',
  '诈骗恶意诱导',
  '其他',
]
