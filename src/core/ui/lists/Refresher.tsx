/** Pull-to-refresh. */
export { RefreshControl as Refresher } from 'react-native';
