import type { ActionCreatorWithPayload } from '@reduxjs/toolkit';
import { worker, type RowOf, type WorkerCallback } from '@/core/store/worker';

/** A newer request of the same kind cancels the older one, which then answers nobody. */
export const newestOnly = <Payload extends { callback?: WorkerCallback<never> }>(
  action: ActionCreatorWithPayload<Payload>,
  row: RowOf<Payload>,
) => worker(action, { latestOf: () => true, ...row });

/** What is sent of a payload whose fields are the request's. */
export function withoutCallback<Payload extends { callback?: unknown }>({ callback: _callback, ...request }: Payload) {
  return request;
}
