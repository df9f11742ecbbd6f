import type { HttpClient, RequestConfig } from '../httpClient';

/** A request that may be left out can be left out of the call. */
type Argument<Request> = undefined extends Request ? [request?: Request] : [request: Request];

/**
 * A service is a table of calls. Each line makes one: it sends its request to its path, and answers or fails as the
 * client does. A line without a request type takes any record, one without an answer type is read by nobody yet.
 */
export abstract class Service {
  constructor(protected readonly apis: HttpClient) {}

  protected post<Request extends object | undefined = object | undefined, Answer = unknown>(
    path: string,
    config?: RequestConfig,
  ) {
    return (...[request]: Argument<Request>) => this.apis.post<Answer>(path, request, config);
  }

  /** A POST without a body. */
  protected call<Answer = unknown>(path: string, config?: RequestConfig) {
    return () => this.apis.post<Answer>(path, undefined, config);
  }

  protected get<Answer = unknown>(path: string) {
    return () => this.apis.get<Answer>(path);
  }
}
