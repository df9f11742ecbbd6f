import { useAppSelector } from '@/core/store/store';

/** The device's last known position, which the main screen keeps up to date. */
export const useMyLocation = () => useAppSelector(state => state.main.location);
