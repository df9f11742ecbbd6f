/*
 * Builds the Redux store from the reducers of the core and the features, with redux-saga as its
 * only middleware. The state and store types are inferred from the result, so a reducer added here
 * shows up in RootState by itself.
 */
import { configureStore, Tuple } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { announcementReducer } from '@/core/store/announcementSlice';
import { mainReducer } from '@/core/store/mainSlice';
import { profileReducer } from '@/core/store/profileSlice';
import { socialReducer } from '@/core/store/socialSlice';
import { walletReducer } from '@/core/store/walletSlice';
import { authReducer } from '@/features/account/data/authSlice';
import { cameraRollReducer } from '@/features/media/data/cameraRollSlice';
import { notificationReducer } from '@/features/notifications/data/notificationSlice';
import { businessReducer } from '@/features/shops/business/data/businessReducer';
import { clientReducer } from '@/features/shops/commerce/data/clientSlice';
import { orderReducer } from '@/features/shops/ordering/data/orderSlice';
import { drawingReducer } from '@/features/sketch/data/drawingSlice';
import { supportRequestReducer } from '@/features/support/data/supportRequestSlice';

export function createAppStore() {
  // A saga can run only after configureStore has attached this middleware, so the caller gets it
  // along with the store.
  const workers = createSagaMiddleware();
  const store = configureStore({
    reducer: {
      auth: authReducer,
      main: mainReducer,
      business: businessReducer,
      client: clientReducer,
      profile: profileReducer,
      notification: notificationReducer,
      support: supportRequestReducer,
      cameraRoll: cameraRollReducer,
      order: orderReducer,
      announcement: announcementReducer,
      wallet: walletReducer,
      social: socialReducer,
      drawing: drawingReducer,
    },
    // The callback ignores the toolkit's defaults: without the thunk middleware, dispatching a
    // function fails, and the development checks for mutated or non-serializable state don't run.
    middleware: () => new Tuple(workers),
  });
  return { store, workers };
}

export type AppStore = ReturnType<typeof createAppStore>['store'];
export type RootState = ReturnType<AppStore['getState']>;
