import { visitEveryPlace } from './everyPlace';

visitEveryPlace('a member on an older phone');
