import type { ComponentType } from 'react';
import type { RouteParams } from './navigation/routeParams';
import type { Resends } from './network/jobs/resendJobs';
import type { Watcher } from './store/watchers';
import type { ModalProps } from './ui/modals/modalRegistry';
import type { Load } from './utils/laterCode';

/** What a feature does without a screen. */
export interface Work {
  watchers?: readonly Watcher[];
  /** Attaches handlers with `onSocket`. Called once per sign-in, when the socket first registers. */
  socketListeners?: () => void;
  /** Run after each registration of the socket, to send what couldn't be sent before. */
  resends?: Resends;
  /** Fetches what was missed, after each reconnection of the socket. Use `keepTrying`, since nothing else asks again. */
  catchUp?: () => void;
  /** Anything else to register. Called once; the store exists by then. */
  setUp?: () => void;
}

/** Only routes that declare their parameters in `RouteParams`. */
type Screens = { [Name in keyof RouteParams]?: Load<ComponentType> };

/** What a feature adds to the app. Each one has a `feature.ts`, and `src/app/features.ts` lists them. */
export interface Feature {
  screens?: Screens;
  /** Screens that are of no use without an account. A guest is asked to sign in instead. */
  memberScreens?: Screens;
  /** Only modals that declare their props in `ModalProps`. */
  modals?: { [Name in keyof ModalProps]?: Load<ComponentType<never>> };
  /** Runs before the first screen, so every start pays for it. Only for what the first screen needs. */
  atStart?: Work;
  /** Loaded once the first screen is shown. Actions and socket events from before then are replayed to it. */
  later?: Load<Work>;
}
