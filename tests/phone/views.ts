/** The native view tree, as React builds it through Fabric. Nothing is laid out: sizes are rough guesses. */
import { FONT_FAMILIES, WINDOW } from './android';
import type { AppProcess } from './appProcess';
import { ignored, nativeObject } from './border';

export interface ViewFake {
  /** The commands that it takes, such as "focus". */
  commands?: string[];
  /** For an Expo view: the props that reach it. */
  props?: string[];
  /** The events that Android sends once it is mounted. */
  onMount?: Record<string, object>;
}

/** React's own record of an element. */
interface Fiber {
  type: unknown;
  return: Fiber | null;
}

export interface View {
  tag: number;
  name: string;
  /** Styles are among them. */
  props: Record<string, any>;
  children: View[];
  fiber: Fiber;
}

const ROW_HEIGHT = 50;
const OWNERS_SHOWN = 5;
const OUTLINES = new Set(['solid', 'dotted', 'dashed']);

function frameOf({ name, props }: View) {
  const fills = props.flex > 0 || (props.top === 0 && props.bottom === 0) || /Scroll|Screen/.test(name);
  const size = (given: unknown, otherwise: number) => (typeof given === 'number' ? given : otherwise);
  const height = size(props.height, fills ? WINDOW.height : ROW_HEIGHT);
  return { x: 0, y: 0, width: size(props.width, WINDOW.width), height };
}

/** Names the components around a view, innermost first. */
function ownersOf({ fiber }: View) {
  const names: string[] = [];
  for (let at = fiber.return; at && names.length < OWNERS_SHOWN; at = at.return) {
    const name = typeof at.type === 'function' && at.type.name;
    if (name && !/^(View$|_|[aA]nimatedComponent$)/.test(name)) names.push(name);
  }
  return names.join(' < ');
}

export class ViewTree {
  private readonly roots = new Map<number, View[]>();
  private mounted = new Map<number, View>();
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

  /** Sends a native event, such as "topChange", to a view. */
  fire(view: View, type: string, event: object = {}) {
    this.app.enter(() => this.dispatch(view.fiber, type, this.app.engine.adopt({ target: view.tag, ...event })));
  }

  /** To JavaScript a native node is an empty object, which may be handed to a worklet. */
  private node(view: View): View {
    const hidden = Object.entries(view).map(([key, value]) => [key, { value }]);
    return Object.defineProperties(new this.app.engine.global.Object() as View, Object.fromEntries(hidden));
  }

  private uiManager() {
    const copy = ({ tag, name, props, fiber }: View, children: View[], changed?: object) =>
      this.node({ tag, name, fiber, children, props: changed ? { ...props, ...changed } : props });
    return {
      createNode: (tag: number, name: string, _root: number, props: object | null, fiber: Fiber) =>
        this.node({ tag, name, fiber, children: [], props: props ?? {} }),
      cloneNodeWithNewProps: (view: View, props: object) => copy(view, [...view.children], props),
      cloneNodeWithNewChildren: (view: View) => copy(view, []),
      cloneNodeWithNewChildrenAndProps: (view: View, props: object) => copy(view, [], props),
      appendChild: (parent: View, child: View) => void parent.children.push(child),
      createChildSet: () => [],
      appendChildToSet: (set: View[], child: View) => void set.push(child),
      completeRoot: (root: number, views: View[]) => this.commit(root, views),
      registerEventHandler: (dispatch: ViewTree['dispatch']) => void (this.dispatch = dispatch),
      findShadowNodeByTag_DEPRECATED: (tag: number) => this.mounted.get(tag),
      dispatchCommand: ({ name }: View, command: string) => {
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
  }

  private check(view: View, parent?: View) {
    const complain = (what: string) => this.app.faults.add(`${what}, in ${ownersOf(view)}`, '');
    const { name, props } = view;
    if (name === 'RCTRawText') {
      const isInText = parent && ['RCTText', 'RCTVirtualText', 'AndroidTextInput'].includes(parent.name);
      if (!isInText) complain(`Text outside <Text>: "${props.text}"`);
    } else if (!(name in this.fakes)) complain(`Native view without a fake: ${name}`);
    if (!OUTLINES.has(props.outlineStyle ?? 'solid')) complain(`Android has no outlineStyle "${props.outlineStyle}"`);
    // Android would silently fall back on its own font.
    if (props.fontFamily && !FONT_FAMILIES.has(props.fontFamily)) complain(`Font not embedded: ${props.fontFamily}`);
  }

  private announce(view: View) {
    const events = { ...this.fakes[view.name]?.onMount };
    if (view.props.onLayout) events.topLayout = { layout: frameOf(view) };
    for (const [type, event] of Object.entries(events)) {
      void this.app.deliver(Promise.resolve()).then(() => this.mounted.has(view.tag) && this.fire(view, type, event));
    }
  }
}

type Measured = (...numbers: number[]) => void;

function rectangleOf(view: View) {
  const { x, y, width, height } = frameOf(view);
  return [x, y, width, height];
}

/** Both Fabric and the module behind a view's ref offer these. */
export const measuring = {
  measure: (view: View, done: Measured) => done(...rectangleOf(view), 0, 0),
  measureInWindow: (view: View, done: Measured) => done(...rectangleOf(view)),
  measureLayout: (view: View, _relativeTo: View, _fail: unknown, done: Measured) => done(...rectangleOf(view)),
  getBoundingClientRect: rectangleOf,
  setNativeProps() {},
};
