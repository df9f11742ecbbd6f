import { changeNickName } from '../data/changeFriendship';

export const useFriendShipName = () => ({ changeNickName });
