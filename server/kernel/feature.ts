import type { FastifyInstance } from 'fastify';
import type { Job } from './background';
import type { Backend, Routes } from './calls';
import type { FormRoute, Service } from './http';
import { plainForm, plainRoute, type PlainRecord, type PlainRules } from './plain';

/** Routes by the service that answers them. Requests over the socket go by their event names. */
export type ServiceRoutes = Partial<Record<Service | 'socket', Routes>>;

/** All that a feature adds to the back-end. */
export interface Feature {
  /**
   * SQL that runs at every start, so every statement has `IF NOT EXISTS`. Times are milliseconds, free-form records JSON
   * texts. A column named `changed` holds a mark of the `ChangeClock`.
   */
  tables?: string;
  routes?: ServiceRoutes;
  /** Multipart requests, by service and path. */
  forms?: Record<string, FormRoute>;
  plain?: PlainRules;
  /** Adds addresses that don't answer with an envelope. */
  serve?: (http: FastifyInstance, backend: Backend) => void;
  /** Runs before the first request. */
  start?: (backend: Backend) => void;
  jobs?: Job[];
}

export const plainRecordsOf = (features: readonly Feature[]): PlainRecord[] =>
  features.flatMap(({ plain }) => plain?.records ?? []);

/** The feature as the plain mode serves it. `records` has the rules of all features. */
export function plainFeature(feature: Feature, records: readonly PlainRecord[]): Feature {
  const unused = new Map(Object.entries(feature.plain?.calls ?? {}));
  const routes = mapValues(feature.routes ?? {}, (table: Routes) =>
    mapValues(table, (route, path) => {
      unused.delete(path);
      return plainRoute(route, feature.plain?.calls?.[path], records);
    }),
  );
  const forms = mapValues(feature.forms ?? {}, (form, path) => {
    unused.delete(path);
    return plainForm(form, feature.plain?.calls?.[path]);
  });
  if (unused.size > 0) throw new Error(`Plain rules without a route: ${[...unused.keys()].join(', ')}`);
  return { ...feature, routes, forms };
}

const mapValues = <Value>(table: Record<string, Value>, change: (value: Value, key: string) => Value) =>
  Object.fromEntries(Object.entries(table).map(([key, value]) => [key, change(value, key)]));

/** The routes of all features together. No two may answer the same path. */
export function routesOf(features: readonly Feature[]): ServiceRoutes {
  const all: Record<string, Routes> = {};
  for (const [service, routes] of features.flatMap(feature => Object.entries(feature.routes ?? {}))) {
    const twice = Object.keys(routes).find(path => all[service]?.[path]);
    if (twice) throw new Error(`Two features answer ${service}/${twice}`);
    all[service] = { ...all[service], ...routes };
  }
  return all;
}
