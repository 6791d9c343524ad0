/** Time for each letter, in ms. */
const PER_LETTER = 30

/** Shows a text letter by letter while it is still arriving. */
export function typeOut(show: (text: string) => void) {
  let text = ''
  let shownLetters = 0
  let isWhole = false
  let tellEnd: () => void
  const ended = new Promise<void>((resolve) => (tellEnd = resolve))

  function end() {
    clearInterval(timer)
    if (text) show(text)
    tellEnd()
  }
  const timer = setInterval(() => {
    if (shownLetters < text.length) show(text.slice(0, ++shownLetters))
    else if (isWhole) end()
  }, PER_LETTER)

  return {
    add: (piece: string) => (text += piece),
    text: () => text,
    /** No more will come; answers once all is shown. */
    close() {
      isWhole = true
      return ended
    },
    /** Shows at once what is there. */
    end,
  }
}
