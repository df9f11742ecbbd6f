import { simulateChats } from './simulate';

simulateChats(2);
