/**
 * An Expo config plugin. Whoever comes back through the list of recent apps after Android has ended this one gets an
 * activity with the intent of the first one, which would open its share, link or notification once more.
 */
const { withMainActivity } = require('expo/config-plugins');

const ON_CREATE = /^ *override fun onCreate\(savedInstanceState: Bundle\?\) \{\n/m;

const ADDED = `
    val isFromRecentApps = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isFromRecentApps) {
      intent = android.content.Intent(android.content.Intent.ACTION_MAIN)
    }
`.slice(1);

module.exports = config =>
  withMainActivity(config, mod => {
    const { contents } = mod.modResults;
    if (contents.includes('isFromRecentApps')) return mod;
    if (!ON_CREATE.test(contents)) throw new Error('MainActivity has a new form: it has no onCreate.');
    mod.modResults.contents = contents.replace(ON_CREATE, line => line + ADDED);
    return mod;
  });
