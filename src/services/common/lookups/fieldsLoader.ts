/*
 * Binds the services behind form fields, for countries, phones, companies, towns, postcodes and
 * files, together with their repositories. Classes find each other through these identifiers, so a
 * service needs its repository bound as well. The logger and the translations that some of them
 * inject are not bound here and must already be in the container when those services use them.
 */
import type { Container } from '@/framework/ioc';
import { Device } from '@/services/device/identifiers';
import { MobileFileService } from '@/services/device/files/MobileFileService';
import { CityService } from './CityService';
import { CountriesRepository } from './CountriesRepository';
import { CountriesService } from './CountriesService';
import { FileDownloadService } from '../files/FileDownloadService';
import { FileRepository } from '../files/FileRepository';
import { FileService } from '../files/FileService';
import { GusRepository } from './GusRepository';
import { GusService } from './GusService';
import { Common } from '../identifiers';
import { PhoneRepository } from './PhoneRepository';
import { PhoneService } from './PhoneService';
import { PostCodeRepository } from './PostCodeRepository';
import { PostcodeService } from './PostcodeService';

/** What the fields of forms look up and upload, which the start does without. */
export function fieldsLoader(container: Container): void {
  container.bind(Common.CountriesService, CountriesService);
  container.bind(Common.CountriesRepository, CountriesRepository);
  container.bind(Common.PhoneService, PhoneService);
  container.bind(Common.PhoneRepository, PhoneRepository);
  container.bind(Common.GusService, GusService);
  container.bind(Common.GusRepository, GusRepository);
  // Shared by CityService and PostcodeService, which both inject it under this identifier.
  container.bind(Common.PostCodeRepository, PostCodeRepository);
  container.bind(Common.CityService, CityService);
  container.bind(Common.PostcodeService, PostcodeService);
  container.bind(Common.FileService, FileService);
  container.bind(Common.FileRepository, FileRepository);
  container.bind(Common.FileDownloadService, FileDownloadService);
  // Goes under an identifier of `Device`, unlike the other bindings here.
  container.bind(Device.MobileFileService, MobileFileService);
}
