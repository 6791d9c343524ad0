import { install, run } from './install.mjs'

install()
run('npx', 'eslint', '.')
run('npx', 'prettier', '--check', '--log-level', 'warn', '.')
run('npx', 'vue-tsc', '--noEmit')
run('npx', 'vitest', 'run')
run('npx', 'vite', 'build', '--logLevel', 'warn')
run('npx', 'playwright', 'test')
