/** The native view tree, as React builds it through Fabric. */
import { isDeepStrictEqual } from 'node:util';
import { FONT_FAMILIES } from './android';
import type { AppProcess } from './appProcess';
import { ignored, nativeObject } from './border';
import { layOut, type Box, type Point, type Rectangle, type Scrolled } from './layout';
import { isField } from './screen';
import { unheard } from './spoken';

export interface ViewFake {
  /** The commands that it takes, such as "focus". */
  commands?: string[];
  /** For an Expo view: the props that reach it. */
  props?: string[];
  /** The events that Android sends once it is mounted. */
  onMount?: Record<string, object>;
}

/** React's own record of an element. */
export interface Fiber {
  type: unknown;
  pendingProps: Record<string, any>;
  return: Fiber | null;
  child: Fiber | null;
  sibling: Fiber | null;
}

export interface View {
  tag: number;
  name: string;
  /** Styles are among them. */
  props: Record<string, any>;
  children: View[];
  fiber: Fiber;
  tree: ViewTree;
}

/** After how many changes in a row a layout counts as endless. An animation may need some. */
const MOST_ROUNDS = 50;
/** After how many milliseconds without a change a layout has come to rest. */
const REST = 20;
const OWNERS_SHOWN = 5;
const OUTLINES = new Set(['solid', 'dotted', 'dashed']);

/** Names the components around a view, innermost first. */
export function ownersOf({ fiber }: View) {
  const names: string[] = [];
  for (let at = fiber.return; at && names.length < OWNERS_SHOWN; at = at.return) {
    const name = typeof at.type === 'function' && at.type.name;
    if (name && !/^(View$|_|[aA]nimatedComponent$)/.test(name)) names.push(name);
  }
  return names.join(' < ');
}

/** A margin that in a browser would replace an earlier one of a single side. */
function overruledMargin(props: Record<string, any>) {
  const names = Object.keys(props).filter(name => props[name] != null);
  return names.find((name, index) => {
    const sides = {
      margin: /^margin\w/,
      marginVertical: /^margin(Top|Bot)/,
      marginHorizontal: /^margin(Lef|Rig|Sta|End)/,
    };
    const earlier = names.slice(0, index).filter(side => sides[name as keyof typeof sides]?.test(side));
    return earlier.some(side => props[side] !== props[name]);
  });
}

/** A size that Android gives the view beside its share of the room, and a browser only if the share is smaller. */
function addedMinimum({ props }: View, parent?: View) {
  const name = parent?.props.flexDirection?.startsWith('row') ? 'minWidth' : 'minHeight';
  const isAlike = (other: View) => other.props.flex === props.flex && other.props[name] === props[name];
  const isShared = parent?.children.some(other => other.props.flex > 0 && !isAlike(other));
  return props.flex > 0 && parseFloat(props[name]) > 0 && isShared ? name : undefined;
}

export class ViewTree {
  private readonly roots = new Map<number, View[]>();
  private mounted = new Map<number, View>();
  /** By tag, in drawing order. Made when somebody asks, and again after a change. */
  private boxes?: Map<number, Box>;
  private readonly scrolled: Scrolled = new Map();
  private readonly told = new Map<number, Rectangle>();
  private isTelling = false;
  private restless = 0;
  private stopWaiting = () => {};
  private dispatch: (fiber: Fiber, type: string, event: object) => void = () => {};

  constructor(
    private readonly app: AppProcess,
    private readonly fakes: Record<string, ViewFake>,
  ) {
    app.engine.global.nativeFabricUIManager = nativeObject(app, 'Fabric', {}, this.uiManager());
  }

  get top(): View[] {
    return [...this.roots.values()].flat();
  }

  get device() {
    return this.app.android.device;
  }

  get layout() {
    if (!this.boxes) {
      const flatten = (box: Box): Box[] => [box, ...box.children.flatMap(flatten)];
      const all = layOut(this.top, this.device, this.scrolled).flatMap(flatten);
      this.boxes = new Map(all.map(box => [box.view.tag, box]));
    }
    return this.boxes;
  }

  /** Sends a native event, such as "topChange", to a view. */
  fire(view: View, type: string, event: object = {}) {
    this.app.enter(() => this.dispatch(view.fiber, type, this.app.engine.adopt({ target: view.tag, ...event })));
  }

  /** To JavaScript a native node is an empty object, which may be handed to a worklet. */
  private node(view: Omit<View, 'tree'>): View {
    const hidden = Object.entries({ ...view, tree: this }).map(([key, value]) => [key, { value }]);
    return Object.defineProperties(new this.app.engine.global.Object() as View, Object.fromEntries(hidden));
  }

  private uiManager() {
    const copy = ({ tag, name, props, fiber }: View, children: View[], changed?: object) =>
      this.node({ tag, name, fiber, children, props: changed ? { ...props, ...changed } : props });
    return {
      createNode: (tag: number, name: string, _root: number, props: object | null, fiber: Fiber) => {
        const view = this.node({ tag, name, fiber, children: [], props: props ?? {} });
        const lost = unheard(fiber, view.props);
        if (lost.length > 0)
          this.app.faults.add(
            `Screen readers on Android never hear of ${[...new Set(lost)].join(', ')}, in ${ownersOf(view)}`,
            '',
          );
        return view;
      },
      cloneNodeWithNewProps: (view: View, props: object) => copy(view, [...view.children], props),
      cloneNodeWithNewChildren: (view: View) => copy(view, []),
      cloneNodeWithNewChildrenAndProps: (view: View, props: object) => copy(view, [], props),
      appendChild: (parent: View, child: View) => void parent.children.push(child),
      createChildSet: () => [],
      appendChildToSet: (set: View[], child: View) => void set.push(child),
      completeRoot: (root: number, views: View[]) => this.commit(root, views),
      registerEventHandler: (dispatch: ViewTree['dispatch']) => void (this.dispatch = dispatch),
      findShadowNodeByTag_DEPRECATED: (tag: number) => this.mounted.get(tag),
      dispatchCommand: (view: View, command: string, [x, y]: number[]) => {
        const { name } = view;
        if (command === 'scrollTo') this.scroll(view, { x: x ?? 0, y: y ?? 0 });
        if (command === 'scrollToEnd') this.scroll(view, { x: Infinity, y: Infinity });
        if (!this.fakes[name]?.commands?.includes(command))
          this.app.faults.add(`Native command without a fake: ${name}.${command}`);
      },
      ...measuring,
      ...ignored('setIsJSResponder', 'sendAccessibilityEvent', 'configureNextLayoutAnimation'),
      unstable_DefaultEventPriority: 0,
      unstable_DiscreteEventPriority: 1,
      unstable_ContinuousEventPriority: 2,
      unstable_IdleEventPriority: 3,
      unstable_getCurrentEventPriority: () => 0,
    };
  }

  private commit(root: number, views: View[]) {
    this.roots.set(root, views);
    const before = this.mounted;
    this.mounted = new Map();
    const visit = (view: View, parent?: View) => {
      this.mounted.set(view.tag, view);
      this.check(view, parent);
      if (!before.has(view.tag)) this.announce(view);
      for (const child of view.children) visit(child, view);
    };
    for (const view of this.top) visit(view);
    this.boxes = undefined;
    if (this.isTelling) return;
    this.isTelling = true;
    void this.app.deliver(Promise.resolve()).then(() => this.tellSizes());
  }

  /** Tells the views that ask for it their place and size, if these have changed. */
  private tellSizes() {
    this.isTelling = false;
    const news = [...this.layout.values()].flatMap(({ view, offset, width, height }) => {
      const layout = { ...offset, width, height };
      return view.props.onLayout && !isDeepStrictEqual(this.told.get(view.tag), layout) ? [{ view, layout }] : [];
    });
    if (news.length === 0) return;
    this.stopWaiting();
    this.stopWaiting = this.app.clock.after(REST, () => void (this.restless = 0));
    this.restless += 1;
    if (this.restless > MOST_ROUNDS) this.app.faults.add(`The layout never ends, in ${ownersOf(news[0]!.view)}`, '');
    for (const { view, layout } of news) {
      this.told.set(view.tag, layout);
      if (this.mounted.has(view.tag)) this.fire(view, 'topLayout', { layout });
    }
  }

  /** Scrolls as far as the content reaches. */
  private scroll(view: View, wanted: Point) {
    const box = this.layout.get(view.tag);
    const content = box?.children[0];
    if (!content) return;
    const contentOffset = {
      x: Math.max(Math.min(wanted.x, content.width - box.width), 0),
      y: Math.max(Math.min(wanted.y, content.height - box.height), 0),
    };
    if (isDeepStrictEqual(this.scrolled.get(view.tag), contentOffset)) return;
    this.scrolled.set(view.tag, contentOffset);
    this.boxes = undefined;
    const event = {
      contentOffset,
      contentInset: { top: 0, left: 0, bottom: 0, right: 0 },
      contentSize: { width: content.width, height: content.height },
      layoutMeasurement: { width: box.width, height: box.height },
      velocity: { x: 0, y: 0 },
    };
    void this.app.deliver(Promise.resolve()).then(() => {
      for (const type of ['topScroll', 'topMomentumScrollEnd'])
        if (this.mounted.has(view.tag)) this.fire(view, type, event);
    });
  }

  private check(view: View, parent?: View) {
    const complain = (what: string) => this.app.faults.add(`${what}, in ${ownersOf(view)}`, '');
    const { name, props } = view;
    if (name === 'RCTRawText') {
      const isInText = parent && ['RCTText', 'RCTVirtualText', 'AndroidTextInput'].includes(parent.name);
      if (!isInText) complain(`Text outside <Text>: "${props.text}"`);
    } else if (!(name in this.fakes)) complain(`Native view without a fake: ${name}`);
    if (!OUTLINES.has(props.outlineStyle ?? 'solid')) complain(`Android has no outlineStyle "${props.outlineStyle}"`);
    const isText = name === 'RCTText' || isField(view);
    if (isText && props.includeFontPadding !== false && !props.lineHeight)
      complain('Android leaves room above and below a text without "includeFontPadding: false"');
    const minimum = addedMinimum(view, parent);
    if (minimum) complain(`Android adds the share of "flex" to the "${minimum}"`);
    const margin = overruledMargin(props);
    if (margin) complain(`Android ignores a part of "${margin}", since the margin of a single side wins`);
    // Android would silently fall back on its own font.
    if (props.fontFamily && !FONT_FAMILIES.has(props.fontFamily)) complain(`Font not embedded: ${props.fontFamily}`);
  }

  private announce(view: View) {
    const events = this.fakes[view.name]?.onMount ?? {};
    if (view.props.contentOffset) this.scrolled.set(view.tag, view.props.contentOffset);
    for (const [type, event] of Object.entries(events)) {
      void this.app.deliver(Promise.resolve()).then(() => this.mounted.has(view.tag) && this.fire(view, type, event));
    }
  }
}

type Measured = (...numbers: number[]) => void;

const NOWHERE = { x: 0, y: 0, width: 0, height: 0, offset: { x: 0, y: 0 } };
const boxOf = ({ tag, tree }: View) => tree.layout.get(tag) ?? NOWHERE;

/** React Native counts the window's height from below the status bar, though the app begins above it. */
function measureInWindow(view: View): [number, number, number, number] {
  const { x, y, width, height } = boxOf(view);
  return [x, y - view.tree.device.insets.top, width, height];
}

/** Both Fabric and the module behind a view's ref offer these. */
export const measuring = {
  measure(view: View, done: Measured) {
    const { x, y, width, height, offset } = boxOf(view);
    done(offset.x, offset.y, width, height, x, y);
  },
  measureInWindow: (view: View, done: Measured) => done(...measureInWindow(view)),
  measureLayout(view: View, relativeTo: View, _fail: unknown, done: Measured) {
    const { x, y, width, height } = boxOf(view);
    const origin = boxOf(relativeTo);
    done(x - origin.x, y - origin.y, width, height);
  },
  getBoundingClientRect: measureInWindow,
  setNativeProps() {},
};
