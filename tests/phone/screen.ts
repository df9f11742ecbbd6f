/** What a person finds in the view tree: texts, buttons and fields that are not covered or hidden. */
import type { View } from './views';

/** A text must be equal; a pattern must be found in it. */
export type Name = string | RegExp;

export const matches = (text: string, name: Name) => (typeof name === 'string' ? text === name : name.test(text));

const isHidden = ({ props }: View) => props.display === 'none' || props.activityState === 0;

/** Whether or not a modal covers them. */
export function flatten(view: View): View[] {
  if (isHidden(view)) return [];
  // Of a stack's screens only the last one shows.
  const children = view.name === 'RNSScreenStack' ? view.children.slice(-1) : view.children;
  return [view, ...children.flatMap(flatten)];
}

/** In drawing order. Each modal is a window of its own, and the one that opened last covers everything else. */
export function visibleViews(top: View[]): View[] {
  const all = top.flatMap(flatten);
  const modals = all.filter(view => view.name === 'RCTModalHostView');
  // React numbers its views in the order in which it makes them.
  const newest = modals.sort((a, b) => a.tag - b.tag).at(-1);
  return newest ? flatten(newest) : all;
}

function textIn(view: View): string {
  if (view.name === 'RCTRawText') return view.props.text;
  const pieces = view.children.filter(child => !isHidden(child)).map(textIn);
  return view.name.endsWith('Text') ? pieces.join('') : pieces.filter(Boolean).join(' ');
}

export const isField = ({ name }: View) => name === 'AndroidTextInput';

export const isButton = ({ name, props }: View) =>
  name === 'RCTView' && Boolean(props.focusable) && !props.accessibilityState?.disabled;

/** What a screen reader would call it. */
export const nameOf = (view: View): string => view.props.accessibilityLabel ?? view.props.placeholder ?? textIn(view);

/** Texts, labels, and the names of fields. What was typed into a field is not among them. */
export const wordsOf = (views: View[]): string[] =>
  views
    .flatMap(view => [view.name === 'RCTText' && textIn(view), view.props.accessibilityLabel, view.props.placeholder])
    .filter(Boolean);
