export { WebviewScreen } from '../screens/WebviewScreen';
