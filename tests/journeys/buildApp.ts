import { buildWebApp } from '../../scripts/webBuild';

/** Journeys go through the app as it stands now, unless another build is named. */
export default function buildApp() {
  if (!process.env.SITE_DIR) buildWebApp();
}
