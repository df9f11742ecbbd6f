/** For developers: every shared component in its states, and what benchmarks call. Builds for people leave it out. */
export const workshop = {
  isAskedFor: () => globalThis.location?.hash === '#workshop',
  open: () => import('./workshop'),
  /** Lets journeys open any screen and modal of the app itself. */
  addToApp: () => import('@/app/devGallery/openAnything'),
};
