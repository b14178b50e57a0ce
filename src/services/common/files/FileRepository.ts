import { ApiError, ApiErrorType } from '@/api/ApiError';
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

  /** Fails without content too: a photo that the phone couldn't read to its end may have none. */
  async uploadFile(base64: string, formId?: string): Promise<string> {
    if (!base64)
      throw new ApiError({ type: ApiErrorType.FILE_READ, code: 'SERVICE_ERROR', message: 'The file is empty' });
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
