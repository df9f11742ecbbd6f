/** Firebase's native side: push messages, phone sign-in and crash reports. Only a build with a key file has it. */
import type { AppProcess } from '../appProcess';
import { constants, ignored, type NativeParts } from '../border';

const APP_NAME = '[DEFAULT]';

const APP = {
  appConfig: { name: APP_NAME, automaticDataCollectionEnabled: true },
  options: { messagingSenderId: '1' },
};

const emitter = ignored('addListener', 'removeListeners');

export interface Push {
  title: string;
  body: string;
  /** The push service carries only texts. */
  data: Record<string, string>;
}

const toMessage = ({ title, body, data }: Push) => ({ data, notification: { title, body, android: {} } });

export const receivePush = (app: AppProcess, push: Push) =>
  app.emit('rnfb_messaging_message_received', toMessage(push));

/** The system shows a push by itself while the app is not in front, and has the app's code hear of it. */
export function receiveInBackground({ android, engine }: AppProcess, push: Push) {
  const identifier = crypto.randomUUID();
  android.notifications.set(identifier, { identifier, content: push, trigger: { type: 'push' } });
  const message = engine.adopt(toMessage(push));
  engine.global.RN$AppRegistry.startHeadlessTask(1, 'ReactNativeFirebaseMessagingHeadlessTask', message);
}

/** The test's back-end sends and checks the codes. Its tokens stand for those of the sign-in service. */
async function askSignIn({ android }: AppProcess, step: 'start' | 'confirm', body: object): Promise<{ token: string }> {
  const response = await fetch(`${android.backEnd}/test/phone-sign-in/${step}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });
  const { code, data } = await response.json();
  if (code === 200) return data;
  const userInfo = { code: 'invalid-verification-code', message: 'The code is invalid' };
  throw { message: userInfo.message, code: `auth/${userInfo.code}`, userInfo };
}

function signIn(app: AppProcess) {
  const { android } = app;
  let phone = '';
  let token = '';
  const user = () =>
    android.confirmedPhone ? { uid: '1', phoneNumber: android.confirmedPhone, providerData: [] } : undefined;
  const tellUser = () => void app.later(() => app.emit('rnfb_auth_state_changed', { appName: APP_NAME, user: user() }));
  return {
    ...constants({ APP_LANGUAGE: {}, APP_USER: { [APP_NAME]: user() } }),
    ...ignored('configureAuthDomain', 'addIdTokenListener'),
    addAuthStateListener: tellUser,
    async signInWithPhoneNumber(_app: string, number: string, _resend: boolean) {
      phone = number;
      await askSignIn(app, 'start', { phone });
      return { verificationId: 'newest' };
    },
    async confirmationResultConfirm(_app: string, code: string) {
      ({ token } = await askSignIn(app, 'confirm', { phone, code }));
      android.confirmedPhone = phone;
      tellUser();
      return { user: user() };
    },
    getIdToken: async () => token,
    async signOut() {
      android.confirmedPhone = '';
      tellUser();
    },
  };
}

export function firebase(app: AppProcess): NativeParts {
  const { android } = app;
  if (!android.hasServices) {
    return { turbo: { NativeRNFBTurboMessaging: null, NativeRNFBTurboAuth: null, NativeRNFBTurboCrashlytics: null } };
  }
  return {
    turbo: {
      HeadlessJsTaskSupport: { notifyTaskFinished: () => void (app.hasEndedTask = true) },
      NativeRNFBTurboApp: {
        ...constants({ NATIVE_FIREBASE_APPS: [APP], FIREBASE_RAW_JSON: '{}' }),
        ...ignored('eventsNotifyReady', 'eventsAddListener', 'eventsRemoveListener'),
        ...emitter,
      },
      NativeRNFBTurboMessaging: {
        ...constants({ isAutoInitEnabled: true }),
        getToken: async () => (android.pushToken ??= crypto.randomUUID()),
        deleteToken: async () => void (android.pushToken = undefined),
      },
      NativeRNFBTurboAuth: signIn(app),
      NativeRNFBTurboCrashlytics: {
        log: (line: string) => void android.crashReports.push(line),
        recordErrorPromise: async (report: object) => void android.crashReports.push(report),
      },
    },
  };
}
