/*
 * Mounts the real editor in a small parent app and checks the HTML that it emits. The parent feeds
 * each emitted value back as the html prop, as v-model would, so the tests also cover that round
 * trip.
 */
import { expect, it } from 'vitest'
import { createApp, h, nextTick, ref } from 'vue'
import RichTextEditor from './rich-text-editor.vue'
import { writingTools } from './tools'

async function openEditor(start: string, options: object = {}) {
  const html = ref(start)
  const page = document.createElement('div')
  document.body.append(page)
  const update = (value: string) => (html.value = value)
  createApp(() => h(RichTextEditor, { html: html.value, 'onUpdate:html': update, ...options })).mount(page)
  await nextTick()
  // Tiptap puts its editor instance on the editable element, which lets the tests select text
  // without simulating a mouse.
  const text = page.querySelector<HTMLElement & { editor: import('@tiptap/core').Editor }>('.ProseMirror')!
  const tap = (title: string) => page.querySelector<HTMLElement>(`[title="${title}"]`)!.click()
  return { html, text, tap, editor: text.editor }
}

it('toggles grey text with the default tool', async () => {
  const { html, editor, tap } = await openEditor('<p>毛球</p>')
  editor.commands.selectAll()
  tap('居中')
  // Accepts any notation of the colour, since a DOM may serialise #ccc as rgb(204, 204, 204).
  expect(html.value).toMatch(/<span style="color: .+">毛球<\/span>/)
  tap('居中')
  expect(html.value).toBe('<p>毛球</p>')
})

it('emits HTML without scripts or pictures of other hosts, and an empty string for an empty text', async () => {
  const elsewhere = '<img src="https://example.com/1.png">'
  const { html, editor, tap } = await openEditor(
    `<p>毛球<br><br></p><img src="/x" onerror="alert(1)"><script>1</script>${elsewhere}`,
    { tools: writingTools },
  )
  editor.commands.selectAll()
  tap('加粗')
  expect(html.value).toContain('<strong>毛球<br><br></strong></p>')
  expect(html.value).toContain('src="/x"')
  expect(html.value).not.toMatch(/onerror|script|example/)
  // The argument true asks for an update event, which html needs to receive the new value.
  editor.commands.clearContent(true)
  expect(html.value).toBe('')
})
