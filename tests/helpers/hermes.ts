import { onTestFinished, vi } from 'vitest';

/** For the rest of the test, JSON is parsed as Android's engine does it: at most 512 levels deep. */
export function parseLikeHermes() {
  const parse = JSON.parse;
  const engine = vi.spyOn(JSON, 'parse').mockImplementation((text, reviver) => {
    let depth = 0;
    for (const sign of text) {
      if (sign === '{' || sign === '[') depth += 1;
      if (sign === '}' || sign === ']') depth -= 1;
      if (depth > 512) throw new RangeError('Maximum call stack size exceeded');
    }
    return parse(text, reviver);
  });
  onTestFinished(() => engine.mockRestore());
}
