import { toast } from '@/platform/ui'

/** Explains why a button on a page with sample data does nothing. `step` is what the button would do. */
export const onlySample = (step = '保存') => toast(`示例内容，不能${step}`)
