import { simulateChats } from './simulate';

simulateChats(4);
