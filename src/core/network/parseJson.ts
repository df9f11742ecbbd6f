/** Far more than any honest answer has, and well within the 512 levels that Hermes can parse. */
const DEEPEST = 100;

/** The same JSON, with null in place of what lies too deep. */
function withoutDepths(json: string): string {
  let depth = 0;
  return json.replace(/"[^"\\]*(?:\\.[^"\\]*)*"?|[[{\]}]|[^"[{\]}]+/g, part => {
    if (part === '{' || part === '[') {
      depth += 1;
      if (depth === DEEPEST + 1) return 'null';
    } else if (part === '}' || part === ']') {
      depth -= 1;
      if (depth === DEEPEST) return '';
    }
    return depth > DEEPEST ? '' : part;
  });
}

const parse = (json: string): unknown => JSON.parse(json);

/** Parses a response or an event. One record that is nested too deep for the engine doesn't cost the others. */
export function parseJson(body: unknown): unknown {
  if (typeof body !== 'string') return body;
  try {
    return parse(body);
  } catch {
    try {
      return parse(withoutDepths(body));
    } catch {
      return body;
    }
  }
}
