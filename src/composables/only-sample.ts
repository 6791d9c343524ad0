import { toast } from '@/platform/ui'

/** The answer of a button on a page of samples whose step would need more than samples. */
export const onlySample = (step = '保存') => toast(`示例内容，不能${step}`)
