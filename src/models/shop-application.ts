import { ShopKind, ShopReview } from '@/types/shop'

const company = { name: '企业名称', number: '统一信用代码', image: '营业执照' }

/** The names of the fields in the application for each kind of shop. */
export const shopKinds: Record<ShopKind, { kind: string; name: string; number: string; image: string }> = {
  [ShopKind.Person]: { kind: '个人', name: '姓名', number: '身份证号码', image: '手持身份证' },
  [ShopKind.Company]: { kind: '企业', ...company },
  [ShopKind.Flagship]: { kind: '旗舰店', ...company },
}

/** The texts for each state, on the button that opens the form and on the button that submits it. */
export const reviewTexts: Record<ShopReview, { entry: string; form: string }> = {
  [ShopReview.None]: { entry: '立即入驻', form: '立即入驻' },
  [ShopReview.Sent]: { entry: '入驻审核中', form: '已申请 修改' },
  [ShopReview.InReview]: { entry: '入驻审核中', form: '入驻审核中' },
  [ShopReview.Approved]: { entry: '已入驻 查看', form: '已入驻不可操作' },
  [ShopReview.Refused]: { entry: '未通过审核 修改', form: '未通过审核' },
  [ShopReview.Changed]: { entry: '入驻审核中', form: '已修改成功' },
}
