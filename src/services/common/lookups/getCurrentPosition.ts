import { ApiError, ApiErrorType } from '@/api/ApiError';

/** Asks the browser where the device is; the phones' own question is a plugin's. */
export function getCurrentPosition(): Promise<GeolocationPosition> {
  return new Promise((resolve, reject) => {
    const fail = (code: string, message: string, cause?: unknown) =>
      reject(new ApiError({ type: ApiErrorType.GEOLOCATION, code, message, cause }));

    if (!navigator.geolocation) fail('NOT_SUPPORTED', 'No geolocation');
    else navigator.geolocation.getCurrentPosition(resolve, (error) => fail('REJECTED_BY_USER', error.message, error));
  });
}
