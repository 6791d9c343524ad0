import type { Editor } from '@tiptap/core'

/** A button of the editor's toolbar, which acts on the selection. */
export interface EditorTool {
  title: string
  /** SVG path of the icon, in a view box of 24 × 24. */
  path: string
  isOn?: (editor: Editor) => boolean
  run: (editor: Editor) => unknown
}

const GREY = '#ccc'
const centred = 'M4 5h16M7 10h10M4 15h16M7 20h10'

/** The default tool. Its title says that it centres the text, but it makes the text grey. */
export const greyTool: EditorTool = {
  title: '居中',
  path: centred,
  isOn: (editor) => editor.isActive('textStyle', { color: GREY }),
  run: (editor) => (greyTool.isOn!(editor) ? editor.commands.unsetColor() : editor.commands.setColor(GREY)),
}

/** The tools for writing a longer text. */
export const writingTools: readonly EditorTool[] = [
  {
    title: '加粗',
    path: 'M7 4h6a4 4 0 0 1 0 8H7zM7 12h7a4 4 0 0 1 0 8H7z',
    isOn: (editor) => editor.isActive('bold'),
    run: (editor) => editor.commands.toggleBold(),
  },
  {
    title: '斜体',
    path: 'M10 4h8M6 20h8M14 4l-4 16',
    isOn: (editor) => editor.isActive('italic'),
    run: (editor) => editor.commands.toggleItalic(),
  },
  {
    title: '小标题',
    path: 'M6 4v16M18 4v16M6 12h12',
    isOn: (editor) => editor.isActive('heading'),
    run: (editor) => editor.commands.toggleHeading({ level: 3 }),
  },
  {
    title: '列表',
    path: 'M9 6h11M9 12h11M9 18h11M4 6h.01M4 12h.01M4 18h.01',
    isOn: (editor) => editor.isActive('bulletList'),
    run: (editor) => editor.commands.toggleBulletList(),
  },
  {
    title: '居中',
    path: centred,
    isOn: (editor) => editor.isActive({ textAlign: 'center' }),
    run: (editor) => editor.commands.toggleTextAlign('center'),
  },
  { title: '撤销', path: 'M9 5L4 10l5 5M4 10h10a5 5 0 0 1 0 10h-3', run: (editor) => editor.commands.undo() },
]
