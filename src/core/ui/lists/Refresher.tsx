/** Pulled down at the top of a list, it asks for the newest. */
export { RefreshControl as Refresher } from 'react-native';
