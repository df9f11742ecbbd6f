/** Without the operator's app id, the ad service's native side crashes the app at start. So it is left out. */
const advertising = process.env.EXPO_PUBLIC_AD_APP_ID ? {} : { platforms: { android: null } };

export default { dependencies: { 'react-native-google-mobile-ads': advertising } };
