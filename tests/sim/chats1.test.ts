import { simulateChats } from './simulate';

simulateChats(1);
