import { visitEveryPlace } from './everyPlace';

visitEveryPlace('a member offline with the largest letters');
