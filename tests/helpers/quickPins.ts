import { vi } from 'vitest';

// The PIN's hash is slow on purpose, and simulated people use theirs all the time.
vi.mock(import('node:crypto'), async original => {
  const crypto = await original();
  return { ...crypto, scryptSync: (pin, salt, length) => crypto.scryptSync(pin, salt, length, { N: 2 }) };
});
