import { simulateChats } from './simulate';

simulateChats(8);
