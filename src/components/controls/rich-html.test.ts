/*
 * Feeds hostile, oversized and oddly written HTML to the cleaner and checks the DOM that comes
 * out. Without a second argument the stricter path for users is tested, with `true` the one for
 * staff. The later tests generate large texts and hold the result to limits on size, depth and
 * time, and the last one checks that text from other editors keeps its lines.
 */
import { expect, test } from 'vitest'
import { seededRandom } from '../../../server/base/seeded-random'
import { config } from '@/config'
import { cleanHtml as clean } from './rich-html'

/**
 * The cleaner returns a fragment, which has no `innerHTML`, so it is put into an element to be
 * compared as text.
 */
function cleanHtml(html: string, isOfficial?: boolean) {
  const page = document.createElement('div')
  page.append(clean(html, isOfficial))
  return page.innerHTML
}

// Each row holds a label, the input and the exact output. Inside the callback `clean` is the
// expected text and hides the imported function of that name.
test.each([
  ['a script', '<p>文<script>alert(1)</script></p>', '<p>文</p>'],
  ['a handler', '<p onclick="alert(1)">文</p>', '<p>文</p>'],
  ['a frame', '文<iframe src="https://example.com"></iframe>', '文'],
  ['a form', '<form action="https://example.com"><input name="pwd">文</form>', '<p>文</p>'],
  ['a style sheet', '<style>body{display:none}</style>文', '文'],
  ['a drawing that runs a script', '<svg><a xlink:href="javascript:alert(1)"><text>图</text></a></svg>文', '文'],
  ["a class of the app's own", '<p class="van-overlay">文</p>', '<p>文</p>'],
  ["a name that hides the browser's own", '<p id="cookie" name="location">文</p>', '<p>文</p>'],
  ["a label of one of the app's fields", '<label for="van-field-1-input">文</label>', '文'],
  ['a width of a wider screen', '<hr width="1200">', '<hr>'],
])('removes %s', (_, html, clean) => expect(cleanHtml(html)).toBe(clean))

test('a link cannot run a script, and opens outside the app', () => {
  // Browsers ignore a line break inside the scheme of an address, so the second entry would run
  // just like the first.
  for (const address of ['javascript:alert(1)', 'java\nscript:alert(1)', 'data:text/html,<script>', '#chapter']) {
    expect(cleanHtml(`<a href="${address}">文</a>`)).not.toContain('href')
  }
  const link = cleanHtml('<a href="https://example.com/">文</a>')
  expect(link).toContain('href="https://example.com/"')
  expect(link).toContain('rel="noopener noreferrer"')
})

test('text keeps its style but cannot cover the page', () => {
  const html =
    '<p style="color: red; position: fixed; inset: 0; top: 0; width: 100%; z-index: 9999; text-align: center">文</p>'
  const style = /style="([^"]*)"/.exec(cleanHtml(html))?.[1]
  // The allowed properties must survive in their original order, so the test would also notice if
  // the whole attribute were dropped.
  expect(style).toMatch(/color: red.*text-align: center/)
  expect(style).not.toMatch(/position|top|inset|width|z-index/)
})

test('a picture is loaded at the width of the screen, whatever size its HTML sets', () => {
  // Capital letters and single quotes make sure that the cleaner works on parsed elements and not
  // on one way of writing them.
  const html = cleanHtml('<IMG WIDTH="1200" style="float: left" src=\'/uploads/scene/1.png\'>')
  expect(html).toContain('/cdn/uploads/scene/1.png?x-oss-process=image')
  // The cleaner asks `oss` for a width of 500, and the finished address carries 1500.
  expect(html).toContain('w_1500')
  expect(html).not.toMatch(/1200|float/)
})

// The flag holds for users only. A source without a scheme, such as `//example.com/1.png`, must
// count as foreign and not as a path of the platform.
test.each([
  ['https://example.com/1.png', false],
  ['//example.com/1.png', false],
  // An SVG can block a page for minutes.
  ['data:image/svg+xml,1', false],
  ['/uploads/scene/1.png', true],
  [`${config.cdnurl}/uploads/scene/1.png`, true],
])('shows media from %s in texts of users: %s, in texts of staff: always', (source, isShown) => {
  for (const html of [`<img src="${source}">`, `<video src="${source}"></video>`]) {
    expect(cleanHtml(html).includes('src='), html).toBe(isShown)
    expect(cleanHtml(html, true), html).toContain('src=')
  }
})

const rows = (count: number, row: string) => row.repeat(count)
/**
 * An unclosed `<b>` is opened again in each later paragraph. Parsers keep at most three identical
 * ones, so every tag gets its own title to avoid that. With 500 paragraphs, 100 tags would grow to
 * about 50,000 elements.
 */
const open = Array.from({ length: 100 }, (_, at) => `<b title="${at}">`).join('')

// Each row ends with a selector for the costly elements and the highest number of them that may
// remain. Zero means that the costly attribute or size must be gone altogether.
test.each([
  ['letters that are never closed', `<p>${open}${rows(500, '<p>文')}`, 'b, p', 700],
  [
    'cells over thousands of others',
    `<table>${rows(480, '<tr><td colspan="1000" rowspan="65534">')}`,
    '[colspan], [rowspan]',
    0,
  ],
  ['players', rows(200, '<video controls></video><audio controls></audio>'), 'audio, video', 50],
  ['pictures', rows(200, '<img src="/uploads/scene/1.png">'), 'img', 50],
  [
    'sizes',
    '<p style="padding: 9999999px; font-size: 9999999px; line-height: 9999999">文</p>',
    '[style*=px], [style*=height]',
    0,
  ],
])('%s cannot inflate the text of a user', (_, html, heavy, most) => {
  const page = clean(html)
  expect(page.querySelectorAll(heavy).length).toBeLessThanOrEqual(most)
})

test('formatted text and tables stay unchanged', () => {
  const html = '<p>一<b>二</b><font color="red">三</font><code>四</code></p>'
  expect(cleanHtml(html)).toBe(html)
  const table = '<table><tbody><tr><td colspan="3">一</td><td>二</td></tr></tbody></table>'
  // Checked as staff, because tables of users are turned into paragraphs, as the last test shows.
  expect(cleanHtml(table, true)).toBe(table)
  // `replace` changes the first 3, the one in `colspan`. 1000 is above the limit of 50, so the
  // attribute goes while the cell stays.
  expect(cleanHtml(table.replace('3', '1000'), true)).not.toContain('colspan')
})

/** Returns a random text of 20,000 letters from HTML that browsers parse in unexpected ways. */
function uglyText(seed: number): string {
  // All choices come from this one generator, so the seed alone decides the text and a failing
  // case can be repeated.
  const roll = seededRandom(seed)
  // Relies on `roll(n)` giving a whole number from 0 to n - 1. The lists are separated by single
  // spaces, so an entry can't contain one.
  const pick = (texts: string) => texts.split(' ')[roll(texts.split(' ').length)]!
  const names =
    'p div h1 ul li blockquote pre br img video source a b i font span xmp x-p x-/xmp textarea title plaintext noscript iframe ' +
    'template select option table tr td details svg math style script nobr form object body'
  // Several entries leave a quote open on purpose, so that the following tags become part of an
  // attribute.
  const values = ` open a${roll(9)} src=/a title="<b>" title=" alt=' style=all:unset style="color:red" start=9e9 a"b'="'>`
  const words = `1 文 ب ـ ก က क् aب ́ 😀 &nbsp; &lt;xmp> < > " ' <!-- --> <![CDATA[ ]]> </ <? ${'ب'.repeat(900)}`
  let text = ''
  while (text.length < 20_000) {
    const part = Array.from({ length: 1 + roll(5) }, () =>
      roll(3) ? `<${roll(4) ? '' : '/'}${pick(names)} ${pick(values)}${roll(9) ? '>' : ''}` : pick(words),
    ).join('')
    // One part may be repeated a few times or thousands of times, which yields both varied texts
    // and long runs of the same tag.
    text += part.repeat(1 + roll(roll(2) ? 20_000 : 50))
  }
  // The last part usually overshoots, and the cut may fall in the middle of a tag.
  return text.slice(0, 20_000)
}

/**
 * Rounds the number of copies up and cuts the rest. `<details open>` has 14 letters, so 1429
 * copies give 20,006, of which 20,000 stay.
 */
const full = (text: string) => text.repeat(Math.ceil(20_000 / text.length)).slice(0, 20_000)
const spans = Array.from({ length: 200 }, (_, at) => `<b a${at}>`).join('')

// The first item of a row is its name and all others are texts, so rows may differ in length.
test.each([
  ['made of anything', ...Array.from({ length: 50 }, (_, at) => uglyText(at))],
  ['hidden behind a tag', `文<xmp><x-/xmp><p>${spans}${full('<p>1')}`, `文<x-xmp></x-xmp><p>${spans}${full('<p>1')}`],
  ['of one thing', full('<p>1'), full('<details open>'), full('ب'), full('<b>ก</b>'), full('<ul>'), full('<!--')],
  ['of a tag without an end', `<${'a'.repeat(200_000)}<`, `<a ${`"'`.repeat(100_000)}<`],
])('limits the work for texts %s', (_, ...texts) => {
  for (const text of texts) {
    const page = document.createElement('div')
    const start = performance.now()
    page.append(clean(text))
    const pieces = document.createNodeIterator(page, NodeFilter.SHOW_TEXT)
    let longest = 0
    // Measures the longest single text node, since one endless piece is a burden even when there
    // are few elements.
    while (pieces.nextNode()) longest = Math.max(longest, pieces.referenceNode.nodeValue!.length)
    // All limits are collected before comparing, so a failure shows every limit that was broken
    // and not just the first.
    const found = {
      // A quiet machine takes a moment, a busy one many times as long.
      isSlow: performance.now() - start > 20_000,
      isLong: page.querySelectorAll('*').length > 2300,
      isDeep: Boolean(page.querySelector(`${'* > '.repeat(16)}*`)),
      isHeavy: page.querySelectorAll('img, video').length > 52,
      hasEndlessPiece: longest > 3500,
      hasManyRareLetters: page.textContent.split(/[بקก]/).length > 201,
    }
    const fine = {
      isSlow: false,
      isLong: false,
      isDeep: false,
      isHeavy: false,
      hasEndlessPiece: false,
      hasManyRareLetters: false,
    }
    // The start of the text serves as the message, because the full one would flood the report.
    expect(found, text.slice(0, 200)).toEqual(fine)
  }
})

test.each([
  [
    'sections',
    '<section><section>一</section>\n<p>二</p></section>三<center>四</center>',
    '<p>一</p><p>二</p>三<p>四</p>',
  ],
  ['lists of terms', '<dl><dt>一<dd>二</dl>', '<p>一</p><p>二</p>'],
  [
    'tables',
    '<table>\n<tr><th>一</th><th>二</th></tr>\n<tr><td>三<td>四</table>',
    '<p>一\u2003二</p><p>三\u2003四</p>',
  ],
  [
    'more boxes than are drawn',
    `${'<div>'.repeat(14)}<p>一</p><p>二</p>`,
    `${'<div>'.repeat(13)}<div></div><p>一</p><p>二</p>${'</div>'.repeat(13)}`,
  ],
  ['spaces of their own', '<p>¥39<b> </b>128<i>\n元</i></p>', '<p>¥39<b> </b>128<i>\n元</i></p>'],
  ['columns', '<p>品名\t单价\n\t元</p><pre>a\tb</pre>', '<p>品名\u2003单价\n\t元</p><pre>a\tb</pre>'],
  [
    'what is closed nowhere',
    `<meta charset="utf-8"><ul><li>一<li>二</ul>H<sub>2</sub>O<o:p></o:p>`,
    '<ul><li>一</li><li>二</li></ul>H2O',
  ],
])('HTML of other editors keeps its lines: %s', (_, html, shown) => expect(cleanHtml(html)).toBe(shown))
