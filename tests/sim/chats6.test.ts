import { simulateChats } from './simulate';

simulateChats(6);
