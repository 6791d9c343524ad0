import { list, needed, number, record, text, type Read, type Reader } from './reader'

/** A text of the server's as HTML. */
export const ArticleText = record({ content: text })
export interface ArticleText extends Read<typeof ArticleText> {}

export const RuleText = record({ ...ArticleText.fields, id: number, title: text })
export interface RuleText extends Read<typeof RuleText> {}

/** An agreement, a guide or a notice of the platform. */
export const OfficialText = record({
  ...ArticleText.fields,
  name: text,
  /** The long version, if there is one. */
  e_content: text,
})
export interface OfficialText extends Read<typeof OfficialText> {}

export const AdvertText = record({
  ...ArticleText.fields,
  title: text,
  /** A web address that is shown in place of the text. */
  url: text,
})
export interface AdvertText extends Read<typeof AdvertText> {}

/** A published case of the platform's work. */
export const ServiceCase = record({
  ...ArticleText.fields,
  id: needed(number),
  image: text,
  title: text,
  /** The name of the case's source. */
  source: text,
  updatetime: text,
})
export interface ServiceCase extends Read<typeof ServiceCase> {}

export const NewsRow = record({
  id: needed(number),
  title: text,
  images: list(text),
  image: text,
  createtime_text: text,
  views: number,
  flag: text as Reader<'hot' | 'index' | 'recommend' | ''>,
  flag_text: text,
})
export interface NewsRow extends Read<typeof NewsRow> {}

export const ArticleCategory = record({
  id: needed(number),
  /** Id of the parent category. */
  pid: number,
  name: text,
})
export interface ArticleCategory extends Read<typeof ArticleCategory> {}

export const HelpRow = record({
  id: needed(number),
  title: text,
  /** The question that a tap on the title sends to the assistant. */
  keywords: text,
})
export interface HelpRow extends Read<typeof HelpRow> {}
