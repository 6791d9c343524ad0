/** A text that the server keeps, as HTML. */
export interface ArticleText {
  content: string
}

/** An agreement, a guide or a notice of the platform. */
export interface OfficialText extends ArticleText {
  name: string
  /** The long form, where a text has one. */
  e_content?: string
}

export interface RuleText extends ArticleText {
  id: number
  title: string
}

export interface AdvertText extends ArticleText {
  title: string
  /** A web address that is shown in place of the text. */
  url: string
}

/** A published case of the platform's work. */
export interface ServiceCase extends ArticleText {
  id: number
  image: string
  title: string
  /** Where it comes from. */
  source: string
  updatetime: string
}

export interface NewsRow {
  id: number
  title: string
  images: string[]
  image: string
  createtime_text: string
  views: number
  flag: 'hot' | 'index' | 'recommend' | ''
  flag_text: string
}

export interface ArticleCategory {
  id: number
  /** What it is a category of. */
  pid: number
  name: string
}

export interface HelpRow {
  id: number
  title: string
  /** What to ask the assistant about it. */
  keywords?: string
}
