import { readFileSync, readdirSync } from 'node:fs'
import css from '@eslint/css'
import { defineConfigWithVueTs, vueTsConfigs } from '@vue/eslint-config-typescript'
import { mergeProcessors } from 'eslint-merge-processors'
import baseline from 'eslint-plugin-baseline-js'
import vue from 'eslint-plugin-vue'
import vueBlocks from 'eslint-processor-vue-blocks'

const scripts = ['**/*.{js,mjs,ts,vue}']

/** Imports go one way: a layer may only import from the layers before it. */
const layers = {
  src: ['types', 'platform', 'common', 'models', 'api', 'store', 'helpers', 'composables', 'components', 'pages'],
  server: ['base', 'seeds', 'pictures', 'outside', 'records', 'subjects'],
}

const oneWay = Object.entries(layers).flatMap(([root, layers]) =>
  layers.map((layer, at) => ({
    files: [`${root}/${layer}/**/*.{ts,vue}`],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          patterns: layers.slice(at + 1).map((above) => ({
            regex: `^(@|(\\.\\./)+)/?${above}/`,
            message: `${layer} stands below ${above}`,
          })),
        },
      ],
    },
  })),
)

/** The app knows the server only by its calls. Tests may start the stand-in server. */
const noServer = {
  files: ['src/**/*.{ts,vue}'],
  ignores: ['**/*.test.ts'],
  rules: {
    '@typescript-eslint/no-restricted-imports': [
      'error',
      { patterns: [{ regex: '^(\\.\\./)+server/', message: 'the app imports nothing from the server' }] },
    ],
  },
}

const apart = {
  files: ['server/subjects/*.ts'],
  rules: {
    'no-restricted-imports': [
      'error',
      { patterns: [{ regex: '^\\./', message: 'what two subjects use stands in records' }] },
    ],
  },
}

/** The browsers in vite.config.ts support everything that was in all browsers by the end of 2022. */
const browsers = {
  files: ['src/**/*.{ts,vue}'],
  ignores: ['**/*.test.ts'],
  plugins: { 'baseline-js': baseline },
  rules: {
    'baseline-js/use-baseline': [
      'error',
      {
        available: 2022,
        includeWebApis: { preset: 'auto' },
        includeJsBuiltins: { preset: 'auto' },
        ignoreFeatures: [
          // Optional: the app works without them.
          'async-clipboard',
          'badging',
          'notifications',
          'screen-wake-lock',
          'user-activation',
          'vibration',
          // Only details of these are new, and the app doesn't use them.
          'abortsignal-timeout',
          'canvas-2d',
          'execcommand',
          'fullscreen',
          'keyboard-events',
          'media-source',
          'remote-playback',
          'top-level-await',
          'touch-events',
          'video',
          'window',
          // Supported by all of these browsers, but not yet by every browser at the end of 2022.
          'array-by-copy',
        ],
      },
    ],
  },
}

/** Styles may use what all these browsers support. Anything else has to be inside `@supports`. */
const styles = [
  { files: ['**/*.vue'], processor: mergeProcessors([vue.processors.vue, vueBlocks({ blocks: { styles: true } })]) },
  {
    files: ['**/*.css'],
    language: 'css/css',
    plugins: { css },
    rules: {
      'css/use-baseline': [
        'error',
        {
          available: 2022,
          // Pages still work without these properties. Only details of some are new.
          allowProperties: [
            'backdrop-filter',
            'contain-intrinsic-size',
            'content-visibility',
            'outline',
            'overflow-anchor',
            'overscroll-behavior',
            'resize',
            'scrollbar-width',
            'text-wrap',
            'user-select',
          ],
          allowSelectors: ['has'],
        },
      ],
    },
  },
]

/** Vant components that the app replaces with its own. */
const controls = {
  'van-popup': '<popup-panel> closes by the back key as well, and waits while another page is open',
  'van-list': 'usePagedList with <list-end> has every face of a list',
}

/**
 * The server's flags are numbers, and have to be compared with a number. `src/types` declares these fields. Names that
 * also stand for something else are left out.
 */
const comments = /\/\*[\s\S]*?\*\/|\/\/.*/g
const fields = readdirSync('src/types').flatMap((file) => [
  ...readFileSync(`src/types/${file}`, 'utf8')
    .replace(comments, '')
    .matchAll(/(\w+): (?:(?:optional|needed)\()?([a-z]+)/gi),
])
const ambiguous = new Set(['isyearcard', ...fields.filter(([, , reader]) => reader !== 'flag').map(([, name]) => name)])
const flags = fields.map(([, name]) => name).filter((name) => !ambiguous.has(name))
const flag = `MemberExpression[property.name=/^(${flags.join('|')})$/]`
const asked = [
  ':matches(IfStatement, ConditionalExpression) > .test',
  'UnaryExpression[operator="!"] > .argument',
  'LogicalExpression[operator!="??"] > .left',
  'VDirective[key.name.name=/^(if|else-if|show)$/] > VExpressionContainer > .expression',
].map((place) => ({
  selector: `${place}:matches(${flag}, ChainExpression:has(> ${flag}))`,
  message: 'a flag is compared with the number that means something',
}))

/** Screen readers list the navigation areas of a page by their names. */
const unnamed = {
  selector: 'VElement[name=nav] > VStartTag:not(:has(VIdentifier[name=aria-label]))',
  message: 'a navigation area has a name',
}

/**
 * Data that a page provides to the page above needs a named type, which `prePage<…>()` uses as well, so that the
 * compiler checks both ends. `holders` are the places where such an object is written.
 */
const typed = (...holders) => ({
  'vue/no-restricted-syntax': ['error', ...asked, unnamed],
  'no-restricted-syntax': [
    'error',
    ...asked,
    {
      selector: 'CallExpression[callee.name=prePage] TSTypeLiteral',
      message: 'prePage<…>() names the type by which the page below offers it',
    },
    ...holders.map((holder) => ({
      selector: `${holder} > ObjectExpression > Property`,
      message: 'what is offered has the type by which prePage<…>() reads it',
    })),
  ],
})
const openers = ['VariableDeclarator[id.name=opener]:not([id.typeAnnotation])', 'Property[key.name=opener]']
const exposed = 'CallExpression[callee.name=defineExpose]:not([typeArguments])'
const offers = [
  { files: ['src/**/*.{ts,vue}'], rules: typed(...openers) },
  { files: ['src/pages/**/*.vue'], rules: typed(...openers, exposed) },
]

export default defineConfigWithVueTs([
  { ignores: ['dist', 'public', 'test-results', 'playwright-report'] },
  { files: scripts, extends: [vue.configs['flat/recommended'], vueTsConfigs.recommended] },
  ...oneWay,
  noServer,
  browsers,
  ...styles,
  apart,
  ...offers,
  {
    files: scripts,
    rules: {
      'vue/multi-word-component-names': 'off',
      'vue/block-order': ['error', { order: ['script', 'template', 'style'] }],
      // Some props keep the server's names.
      'vue/prop-name-casing': 'off',
      // Prettier formats the templates.
      'vue/max-attributes-per-line': 'off',
      'vue/singleline-html-element-content-newline': 'off',
      'vue/html-self-closing': 'off',
      'vue/html-indent': 'off',
      'vue/html-closing-bracket-newline': 'off',
      'vue/multiline-html-element-content-newline': 'off',
      'vue/first-attribute-linebreak': 'off',
      'vue/attributes-order': 'off',
      // Only `<rich-text>` may render HTML, because it sanitises it.
      'vue/no-v-html': 'error',
      'vue/no-restricted-html-elements': [
        'error',
        ...Object.entries(controls).map(([element, message]) => ({ element, message })),
      ],
      'vue/require-default-prop': 'off',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
      // A named type is easier to read in the compiler's messages.
      '@typescript-eslint/no-empty-object-type': ['error', { allowInterfaces: 'with-single-extends' }],
      eqeqeq: 'error',
      // `void` marks a promise that isn't awaited, and nothing else.
      '@typescript-eslint/no-floating-promises': 'error',
      '@typescript-eslint/no-meaningless-void-operator': 'error',
    },
  },
  { files: ['src/components/controls/popup-panel.vue'], rules: { 'vue/no-restricted-html-elements': 'off' } },
])
