import { Capacitor } from '@capacitor/core';
import { Geolocation } from '@/framework/device/plugins';
import { getCurrentPosition } from './getCurrentPosition';

/** Where the phone or the browser is. Fails when it can't tell, or may not. */
export async function getDevicePosition(): Promise<{ latitude: number; longitude: number }> {
  const { coords } = await (Capacitor.getPlatform() === 'web'
    ? getCurrentPosition()
    : Geolocation.getCurrentPosition());
  return { latitude: coords.latitude, longitude: coords.longitude };
}
