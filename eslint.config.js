import vueTypeScript from '@vue/eslint-config-typescript'
import vue from 'eslint-plugin-vue'

/** Imports go one way, in the app from the pages down to the records' types, in the server from the calls down. */
const layers = {
  src: ['types', 'platform', 'common', 'models', 'api', 'store', 'helpers', 'components', 'pages'],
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

const apart = {
  files: ['server/subjects/*.ts'],
  rules: {
    'no-restricted-imports': [
      'error',
      { patterns: [{ regex: '^\\./', message: 'what two subjects use stands in records' }] },
    ],
  },
}

/** What the kit draws, but the app's own controls do better. */
const controls = {
  'van-popup': '<popup-panel> closes by the back key as well, and waits while another page is open',
  'van-list': 'usePagedList with <list-end> has every face of a list',
}

export default [
  { ignores: ['dist', 'public', 'test-results', 'playwright-report'] },
  ...vue.configs['flat/recommended'],
  ...vueTypeScript(),
  ...oneWay,
  apart,
  {
    rules: {
      'vue/multi-word-component-names': 'off',
      'vue/block-order': ['error', { order: ['script', 'template', 'style'] }],
      // Given names of properties stay.
      'vue/prop-name-casing': 'off',
      // Layout of the text is Prettier's.
      'vue/max-attributes-per-line': 'off',
      'vue/singleline-html-element-content-newline': 'off',
      'vue/html-self-closing': 'off',
      'vue/html-indent': 'off',
      'vue/html-closing-bracket-newline': 'off',
      'vue/multiline-html-element-content-newline': 'off',
      'vue/first-attribute-linebreak': 'off',
      'vue/attributes-order': 'off',
      // One component renders server HTML, after cleaning it.
      'vue/no-v-html': 'error',
      'vue/no-restricted-html-elements': [
        'error',
        ...Object.entries(controls).map(([element, message]) => ({ element, message })),
      ],
      'vue/require-default-prop': 'off',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
      // A record's type has a name, by which the compiler speaks of it.
      '@typescript-eslint/no-empty-object-type': ['error', { allowInterfaces: 'with-single-extends' }],
      eqeqeq: 'error',
    },
  },
  { files: ['src/components/popup-panel.vue'], rules: { 'vue/no-restricted-html-elements': 'off' } },
]
