import { reasonOf } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import type { GeoModel } from '@/core/utils/actions/location';

export class GeGeo {
  /** What the place at these coordinates is called. Never fails: without an answer it gives the coordinates alone. */
  async convertLatLongToGeoAddress(latitude: number, longitude: number): Promise<GeoModel> {
    try {
      return { ...(await socialApi.fetchReverseGeoCode({ latitude, longitude })), latitude, longitude };
    } catch (error) {
      console.debug('The place has no name', reasonOf(error));
      return { latitude, longitude };
    }
  }
}

export const geoService = new GeGeo();

export const convertLatLongToAddress = (latitude: number, longitude: number) =>
  geoService.convertLatLongToGeoAddress(latitude, longitude);
