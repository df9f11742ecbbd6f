import { visitEveryPlace } from './everyPlace';

visitEveryPlace('a guest offline');
