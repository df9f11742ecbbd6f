import { buildWebApp } from '../../scripts/webBuild';

/** The build that also has the page of components; it lies beside a build that is named. Benchmarks share it. */
export const workshopSite = process.env.SITE_DIR ? `${process.env.SITE_DIR}-workshop` : '.cache/workshop';

export const buildWorkshop = () => buildWebApp(workshopSite, { EXPO_PUBLIC_WORKSHOP: 'yes' });

/** Journeys go through the app as it stands now, unless another build is named. */
export default function buildApp() {
  if (process.env.SITE_DIR) return;
  buildWebApp();
  buildWorkshop();
}
