/**
 * An Expo config plugin. The sharing library takes every "text/plain" share for a text and drops it if it has none, so
 * a single .txt file never reaches the app. Under another type the library reads the file, and asks for its true type.
 */
const { withMainActivity } = require('expo/config-plugins');

const ON_CREATE = /^( *)override fun onCreate\(.*\{\n/m;

const ADDED = `  private fun retypeSharedTextFile(share: android.content.Intent?) {
    if (share == null || share.action != android.content.Intent.ACTION_SEND || share.type != "text/plain") return
    val hasFile = share.hasExtra(android.content.Intent.EXTRA_STREAM)
    if (hasFile && !share.hasExtra(android.content.Intent.EXTRA_TEXT)) share.setType("text/*")
  }

  override fun onNewIntent(intent: android.content.Intent) {
    retypeSharedTextFile(intent)
    // If Android had ended the app, JavaScript doesn't run yet, and will ask for the activity's own intent.
    if (intent.data != null) setIntent(intent)
    super.onNewIntent(intent)
  }

`;

module.exports = config =>
  withMainActivity(config, mod => {
    const { contents } = mod.modResults;
    if (contents.includes('retypeSharedTextFile')) return mod;
    if (!ON_CREATE.test(contents)) throw new Error('MainActivity has a new form: it has no onCreate.');
    mod.modResults.contents = contents.replace(ON_CREATE, line => `${ADDED}${line}    retypeSharedTextFile(intent)\n`);
    return mod;
  });
