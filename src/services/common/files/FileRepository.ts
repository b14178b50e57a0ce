import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';

export interface Thumbnail {
  mime_type: string;
  /** Base64. */
  content: string;
}

/** Files that customers attach to forms. The platform names each by a resource. */
export class FileRepository extends Repository {
  protected override readonly errorType = ApiErrorType.FILE_UPLOAD;

  async uploadFile(base64: string, formId?: string): Promise<string> {
    const { resource } = await this.post<{ resource: string }>('/files', { content: base64, form_id: formId });
    return resource;
  }

  removeFile(resource: string, formId?: string): Promise<void> {
    return this.delete(fileUrl(resource), { form_id: formId }, undefined, ApiErrorType.REMOVE_FILE);
  }

  /** The size is a name of the platform's, such as "150x150". */
  temporaryThumbnail(resource: string, size: string): Promise<Thumbnail> {
    return this.get(`${fileUrl(resource)}/thumbnails/${size}`, undefined, ApiErrorType.FILE_THUMBNAIL);
  }
}

const fileUrl = (resource: string) => `/files/${pathSegment(resource)}`;
