/** Spacing, height, colours and borders: nothing that could lay a block over the rest of the page. */
const PROPERTY =
  /^((margin|padding)-?(top|right|bottom|left)?|(min-?)?height|(background-?)?color|background|border.*)$/i

/** A value without quotes and colons can't load anything from elsewhere. */
const VALUE = /^[\w\s#%.,()-]+$/

/** The style that the server keeps with a block, as an inline style. Its px are those of a phone 375 px wide. */
export function blockStyle(style: Record<string, unknown> = {}): Record<string, string> {
  const kept = Object.entries(style).filter(([name, value]) => PROPERTY.test(name) && VALUE.test(String(value)))
  return Object.fromEntries(
    kept.map(([name, value]) => [
      name,
      String(value).replace(
        /(-?\d*\.?\d+)(r?)px\b/g,
        (_, size: string, inLayoutUnits: string) => `calc(var(--rpx) * ${Number(size) * (inLayoutUnits ? 1 : 2)})`,
      ),
    ]),
  )
}
