/* Judges what is stored without the help of the shapes, so that a shape that is too loose shows. */
import { isPlainRecord } from '@/core/utils/values';
import type { Device, Stored } from './device';

const kindOf = (value: unknown) => (Array.isArray(value) ? 'list' : value instanceof Date ? 'date' : typeof value);
const isNothing = (value: unknown) => value === null || value === undefined;

/** The id of a file or an address goes back to the server, so it stays a number if it came as one. */
const ID_AS_SENT = /\.((addresses|files|images|result|attachment_files)\[\]|image)\.id$/;

/** Screens are written for the honest values: anything may be absent, but nothing may be of another kind. */
export function* wrongKinds(value: unknown, honest: unknown, place: string): Generator<string> {
  // An empty JSON column reads as an empty record, whatever it holds otherwise.
  const isEmptyColumn = isPlainRecord(value) && Object.keys(value).length === 0;
  if (isNothing(value) || isEmptyColumn || isNothing(honest)) return;
  if (typeof value === 'number' && ID_AS_SENT.test(place)) return;
  if (kindOf(value) !== kindOf(honest)) return yield `${place} is a ${kindOf(value)}, not a ${kindOf(honest)}`;
  const isNumeric = typeof value === 'number' || value instanceof Date;
  if (isNumeric && !(Math.abs(Number(value)) <= Number.MAX_SAFE_INTEGER)) yield `${place} is ${value}`;
  if (Array.isArray(value)) {
    if (value.some(isNothing)) yield `${place} has an empty entry`;
    for (const entry of value) yield* wrongKinds(entry, (honest as unknown[])[0], `${place}[]`);
  } else if (isPlainRecord(value) && isPlainRecord(honest)) {
    for (const name in honest) yield* wrongKinds(value[name], honest[name], `${place}.${name}`);
  }
}

/** What the screens would put into a `<Text>`, from the functions that they use. */
function* textsOf({ app }: Device, { groups, messages, profiles, users, tasks, notifications }: Stored) {
  const { t } = app.i18n;
  for (const group of Object.values(groups)) {
    yield* [app.getGroupNameDisplay(group), app.getLastMessageDisplay(group.latest_message, t)];
    yield* app.getMemberNameDisplay(group);
    yield* group.avatar_members.map(member => app.getNameDisplay(member));
  }
  for (const message of Object.values(messages)) {
    yield* [app.getLastMessageDisplay(message, t), app.getHistoryTitle(message)];
    yield* [app.getTextContent(message), app.getTextTitle(message)];
    yield* app.getTranslateTextContentList(message.content, true).translateTextList;
    yield* app.getReactionTab(message.reactions.reactions).map(({ name }) => name);
    yield* app.getReactionDetail(message.reactions.reactions).map(({ userId }) => userId);
  }
  for (const { friendship, profile_status_overview: overview } of Object.values(profiles)) {
    yield* [friendship.nickname, overview.status?.content];
    yield* (overview.messages ?? []).map(({ content }) => content);
  }
  for (const user of Object.values(users)) yield app.getUserDisplayName(user);
  for (const task of Object.values(tasks)) yield app.getTaskTitle(task, t);
  for (const { title, body } of Object.values(notifications)) yield* [title, body];
}

export const undrawable = (device: Device, stored: Stored) =>
  [...textsOf(device, stored)]
    .filter(text => !isNothing(text) && typeof text !== 'string')
    .map(text => `a <Text> would get a ${kindOf(text)}`);

/** Written once when a row is made, or by this device's clock: no later answer brings them back. */
const NOT_RENEWED =
  /^\.(groups\.[^.]+\.(members|updated_at)|(events|category)\.[^.]+\.updated_at|profiles\.[^.]+\.first_character|notifications\.\w+\.created_at)$/;

/** Where the value isn't the honest one. A well-formed lie, such as another id, may leave a record more. */
export function* differences(value: unknown, honest: unknown, place = ''): Generator<string> {
  if (NOT_RENEWED.test(place)) return;
  if (isPlainRecord(value) && isPlainRecord(honest)) {
    for (const name in honest) yield* differences(value[name], honest[name], `${place}.${name}`);
  } else if (JSON.stringify(value) !== JSON.stringify(honest)) {
    yield `${place} stays ${JSON.stringify(value)?.slice(0, 60)} after the honest payload`;
  }
}
