/**
 * An Expo config plugin. The native project may have been written before the outside services had their settings
 * (`react-native.config.js`), and two things in it would then keep the build from taking the new ones.
 */
const { rmSync } = require('node:fs');
const { join } = require('node:path');
const { AndroidConfig, withAndroidManifest, withDangerousMod } = require('expo/config-plugins');

const PUSH_COLOR = 'com.google.firebase.messaging.default_notification_color';

/** Gradle remembers which libraries it links until a package changes. */
const withFreshLinks = config =>
  withDangerousMod(config, [
    'android',
    mod => {
      const list = join(mod.modRequest.platformProjectRoot, 'build/generated/autolinking');
      rmSync(list, { recursive: true, force: true });
      return mod;
    },
  ]);

/** Firebase's library brings a colour too, and its own plugin settles that only in a manifest that has none yet. */
const withOwnPushColor = config =>
  withAndroidManifest(config, mod => {
    const { 'meta-data': items = [] } = AndroidConfig.Manifest.getMainApplicationOrThrow(mod.modResults);
    const color = items.find(({ $ }) => $['android:name'] === PUSH_COLOR);
    if (color) color.$['tools:replace'] = 'android:resource';
    return mod;
  });

module.exports = config => withOwnPushColor(withFreshLinks(config));
