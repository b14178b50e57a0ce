// The plugins for photographs and files: apart from plugins.ts, since their fall-backs would weigh on the start.
export { Camera, CameraResultType, CameraSource } from '@capacitor/camera';
export { Directory, Filesystem } from '@capacitor/filesystem';
export { FileOpener } from '@capacitor-community/file-opener';
