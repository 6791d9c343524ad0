/** The allowed properties: spacing, height, colours and borders. None of them can move a block over the page. */
const PROPERTY =
  /^((margin|padding)-?(top|right|bottom|left)?|(min-?)?height|(background-?)?color|background|border.*)$/i

/** The allowed values. Without quotes and colons they can't load external resources. */
const VALUE = /^[\w\s#%.,()-]+$/

/** Returns the inline style for a block's style from the server. Its px refer to a phone with a width of 375 px. */
export function blockStyle(style: Record<string, unknown> = {}): Record<string, string> {
  const allowedEntries = Object.entries(style).filter(
    ([name, value]) => PROPERTY.test(name) && VALUE.test(String(value)),
  )
  return Object.fromEntries(
    allowedEntries.map(([name, value]) => [
      name,
      String(value).replace(
        /(-?\d*\.?\d+)(r?)px\b/g,
        (_, size: string, inLayoutUnits: string) => `calc(var(--rpx) * ${Number(size) * (inLayoutUnits ? 1 : 2)})`,
      ),
    ]),
  )
}
