import { demoSignIns } from '@server/seed/demo';

export function printSignIns() {
  console.log('Sign in as one of:');
  // The name comes last: letters of other scripts are wider, and would push the columns apart.
  for (const { name, phone, password } of demoSignIns) console.log(`  ${phone.padEnd(15)} ${password}  (${name})`);
}
