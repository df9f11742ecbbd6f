import { simulateChats } from './simulate';

simulateChats(7);
