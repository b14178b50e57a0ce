import { Capacitor } from '@capacitor/core';
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { Geolocation } from '@/framework/device/plugins';
import { getCurrentPosition } from './getCurrentPosition';

/** Where the phone or the browser is. Fails with an error of kind GEOLOCATION when it can't tell, or may not. */
export async function getDevicePosition(): Promise<{ latitude: number; longitude: number }> {
  const { coords } = await (Capacitor.getPlatform() === 'web' ? getCurrentPosition() : getPhonePosition());
  return { latitude: coords.latitude, longitude: coords.longitude };
}

function getPhonePosition() {
  return Geolocation.getCurrentPosition().catch((cause: Error) => {
    throw new ApiError({ type: ApiErrorType.GEOLOCATION, code: 'NO_POSITION', message: cause.message, cause });
  });
}
