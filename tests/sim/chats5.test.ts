import { simulateChats } from './simulate';

simulateChats(5);
