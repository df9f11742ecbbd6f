import type { Page } from '@playwright/test';

/** V8's format: nodes and edges are lists of numbers, and `meta` says what each of them means. */
interface Snapshot {
  snapshot: { meta: { node_fields: string[]; node_types: [string[]]; edge_fields: string[]; edge_types: [string[]] } };
  nodes: number[];
  edges: number[];
  strings: string[];
}

async function takeSnapshot(page: Page): Promise<Snapshot> {
  const browser = await page.context().newCDPSession(page);
  const pieces: string[] = [];
  browser.on('HeapProfiler.addHeapSnapshotChunk', ({ chunk }) => pieces.push(chunk));
  await browser.send('HeapProfiler.collectGarbage');
  await browser.send('HeapProfiler.takeHeapSnapshot', { reportProgress: false });
  await browser.detach();
  return JSON.parse(pieces.join('')) as Snapshot;
}

interface Reference {
  type: string;
  name: string;
  to: number;
}

class Heap {
  private readonly size: { node: number; edge: number };
  private readonly firstEdges: number[] = [];

  constructor(private readonly snapshot: Snapshot) {
    const { meta } = snapshot.snapshot;
    this.size = { node: meta.node_fields.length, edge: meta.edge_fields.length };
    const edgeCount = meta.node_fields.indexOf('edge_count');
    let edge = 0;
    for (let at = 0; at < snapshot.nodes.length; at += this.size.node) {
      this.firstEdges.push(edge);
      edge += snapshot.nodes[at + edgeCount]! * this.size.edge;
    }
    this.firstEdges.push(edge);
  }

  type = (node: number) => this.snapshot.snapshot.meta.node_types[0][this.snapshot.nodes[node * this.size.node]!]!;
  name = (node: number) => this.snapshot.strings[this.snapshot.nodes[node * this.size.node + 1]!]!;

  references(node: number): Reference[] {
    const { snapshot, edges, strings } = this.snapshot;
    const found: Reference[] = [];
    for (let at = this.firstEdges[node]!; at < this.firstEdges[node + 1]!; at += this.size.edge) {
      const type = snapshot.meta.edge_types[0][edges[at]!]!;
      const label = edges[at + 1]!;
      const name = type === 'element' || type === 'hidden' ? `[${label}]` : strings[label]!;
      found.push({ type, name, to: edges[at + 2]! / this.size.node });
    }
    return found;
  }

  /** What is known anywhere under this name. */
  targetsOf(name: string): Set<number> {
    const { edges, strings, snapshot } = this.snapshot;
    const [label, property] = [strings.indexOf(name), snapshot.meta.edge_types[0].indexOf('property')];
    const found = new Set<number>();
    for (let at = 0; at < edges.length; at += this.size.edge) {
      if (edges[at] === property && edges[at + 1] === label) found.add(edges[at + 2]! / this.size.node);
    }
    return found;
  }

  /** What the engine itself keeps for an object, under its own names. */
  inner = (node: number, part: string) =>
    this.references(node).find(({ type, name }) => type === 'internal' && name === part)?.to;
}

/** The bundler keeps all modules in a map that only its function `__r` knows. */
function findModules(heap: Heap): number[] {
  let modules: number[] = [];
  for (const bundler of heap.targetsOf('__r')) {
    const scope = heap.inner(bundler, 'context');
    for (const { type, to } of scope === undefined ? [] : heap.references(scope)) {
      const table = type === 'context' && heap.name(to) === 'Map' ? heap.inner(to, 'table') : undefined;
      const entries = table === undefined ? [] : heap.references(table).map(entry => entry.to);
      if (entries.length > modules.length) modules = entries;
    }
  }
  return modules.filter(node => heap.type(node) === 'object');
}

/** These lead to code, to what all objects share, or to the page. */
const NO_STATE = new Set([
  'map',
  'initial_map',
  '__proto__',
  'shared',
  'code',
  'feedback_cell',
  'global_object',
  'native_context',
]);
const SCOPE = /^system \/ (Context|Cell)/;

/**
 * All texts that the variables of the app's modules hold, each with the way to it. What mounted components hold isn't
 * counted: modules know them only through functions that stand in lists of listeners.
 */
export async function readModuleMemory(page: Page): Promise<Map<string, string>> {
  const heap = new Heap(await takeSnapshot(page));
  const comesFrom = new Map<number, { node: number; name: string }>();
  const found = new Map<string, string>();

  const wayTo = (node: number) => {
    const names: string[] = [];
    for (let step = comesFrom.get(node); step; step = comesFrom.get(step.node)) names.unshift(step.name);
    return names
      .filter(name => !['publicModule', 'exports', 'context', 'table', 'elements'].includes(name))
      .join(' > ');
  };

  const seen = new Set<number>();

  /** Returns what lies in lists and maps. */
  function visit(waiting: number[], opensFunctions: boolean): number[] {
    const inLists: number[] = [];
    for (let node = waiting.pop(); node !== undefined; node = waiting.pop()) {
      if (seen.has(node)) continue;
      seen.add(node);
      const type = heap.type(node);
      if (type.endsWith('string')) found.set(heap.name(node), wayTo(node));
      const isClosed = (type === 'closure' && !opensFunctions) || /^Weak(Map|Set)$/.test(heap.name(node));
      const references = isClosed || type.endsWith('string') ? [] : heap.references(node);
      // A part of React's tree.
      if (references.some(({ name }) => name === 'memoizedProps' || name === 'containerInfo')) continue;
      const isList = type === 'array' || references.some(({ name }) => name === 'table');
      for (const { type: kind, name, to } of references) {
        const isCode = heap.type(to) === 'code' || (heap.type(to) === 'native' && !SCOPE.test(heap.name(to)));
        if (kind === 'weak' || NO_STATE.has(name) || isCode || seen.has(to)) continue;
        if (!comesFrom.has(to)) comesFrom.set(to, { node, name });
        (isList || kind === 'element' ? inLists : waiting).push(to);
      }
    }
    return inLists;
  }

  let inLists = visit(findModules(heap), true);
  while (inLists.length > 0) inLists = visit(inLists, false);
  return found;
}
