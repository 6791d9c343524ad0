import { marked } from 'marked'
import { refuse } from './call'

/** A text of the platform: the heading, and the rest as HTML. */
export interface Text {
  id: number
  title: string
  content: string
}

const files = import.meta.glob<string>('../texts/*.md', { eager: true, query: '?raw', import: 'default' })

/** Returns the texts of a file in texts/, in the order of the file. Each starts with a heading "# 12 标题". */
export function readTexts(name: string): Text[] {
  const file = files[`../texts/${name}.md`] ?? ''
  return file
    .split(/^# (?=\d)/m)
    .slice(1)
    .map((text) => {
      const [heading = '', ...lines] = text.split('\n')
      const [id, ...title] = heading.split(' ')
      return { id: Number(id), title: title.join(' '), content: marked.parse(lines.join('\n'), { async: false }) }
    })
}

export const findText = <Row extends { id: number }>(texts: readonly Row[], id: number): Row =>
  texts.find((text) => text.id === id) ?? refuse('内容不存在或已下架')
