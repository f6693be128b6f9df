import { layer } from '@/frame'

/** Shows a PDF file over the page. */
export async function showPdf(path: string, title: string) {
  const { default: PdfViewer } = await import('./PdfViewer.vue')
  void layer(PdfViewer, { path, title })
}
