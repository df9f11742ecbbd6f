import { simulateChats } from './simulate';

simulateChats(3);
