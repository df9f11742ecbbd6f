import type { HttpClient, RequestConfig } from '../httpClient';
import { decode, type Shape } from '../shapes';

/** TypeScript reports unknown fields only in a literal. This reports them in a variable, too. */
type Exact<Request, Given> = Request & {
  [Field in keyof Given]: Field extends keyof Request ? unknown : never;
};

/** A call that takes `Request`. One whose request may be undefined can be called without it. */
export type Call<Request, Answer> = [Request] extends [undefined]
  ? () => Promise<Answer>
  : undefined extends Request
    ? <Given>(request?: Exact<NonNullable<Request>, Given>) => Promise<Answer>
    : <Given>(request: Exact<Request, Given>) => Promise<Answer>;

/** A line of a table that can't be called yet. `Advice` is there to appear in the compiler's message. */
export interface Untyped<
  Request = never,
  Advice = 'Type this call in core/network/services first: post<Request>(path).answers(Shape), or .answers(unread)',
> {
  readonly advice?: Advice;
  answers<Answer>(shape: Shape<Answer>): [Request] extends [never] ? Untyped : Call<Request, Answer>;
}

/** Makes a line of a table from the function that sends its request. */
export function line<Request = never>(send: (request: never, ...more: never[]) => Promise<unknown>): Untyped<Request> {
  const answers = (shape: Shape) => async (request: never) => decode(shape, await send(request));
  return Object.assign(send, { answers }) as unknown as Untyped<Request>;
}

/**
 * A service is a table of calls, one line each:
 *
 *     fetchGroupDetail = this.post<{ group_id: string }>(ChatPath.FETCH_GROUP_DETAIL).answers(GroupRecord);
 *     unpinMessage = this.post<MessageKey>(ChatPath.UNPIN_MESSAGE).answers(unread);
 *     deleteVote = this.post(ChatPath.VOTE_DELETE);
 *
 * The last line has no caller yet. Calling it is a compile error until it has a request type and an answer shape.
 */
export abstract class Service {
  constructor(protected readonly apis: HttpClient) {}

  protected post<Request extends object | undefined = never>(path: string, config?: RequestConfig) {
    return line<Request>(request => this.apis.post(path, request, config));
  }

  /** A POST without a body. */
  protected call(path: string, config?: RequestConfig) {
    return line<undefined>(() => this.apis.post(path, undefined, config));
  }

  protected get(path: string) {
    return line<undefined>(() => this.apis.get(path));
  }
}
