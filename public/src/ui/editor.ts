import { defaultKeymap, history, historyKeymap } from '@codemirror/commands';
import { pythonLanguage } from '@codemirror/lang-python';
import {
  defaultHighlightStyle,
  HighlightStyle,
  indentOnInput,
  indentUnit,
  syntaxHighlighting,
} from '@codemirror/language';
import { oneDarkHighlightStyle } from '@codemirror/theme-one-dark';
import { EditorView, keymap, lineNumbers, showPanel } from '@codemirror/view';
import type { Limpeza } from '../tipos';
import { el } from './dom';

const RECUO = '    ';

/** As cores de fábrica, menos o laranja das f-strings, claro demais para se ler sobre o branco. */
const CORES_CLARAS = HighlightStyle.define(
  defaultHighlightStyle.specs.map((regra) => (regra.color === '#e40' ? { ...regra, color: '#b30' } : regra)),
);

export interface Editor {
  valor(): string;
  /** Troca o texto todo; como qualquer mudança, avisa `aoMudar` e se desfaz com Ctrl+Z. */
  definir(texto: string): void;
  aoAtalhoRodar(cb: () => void): void;
  fechar: Limpeza;
}

interface Opcoes {
  valor?: string;
  /** Recebe o texto inteiro a cada mudança. */
  aoMudar?: (texto: string) => void;
}

/** Um editor de Python que cresce com o texto, dentro de `container`. */
export function criarEditor(container: HTMLElement, { valor = '', aoMudar }: Opcoes = {}): Editor {
  let rodar = () => {};
  const atalho = () => {
    rodar();
    return true;
  };
  const recuar = (view: EditorView) => {
    view.dispatch(view.state.replaceSelection(RECUO), { scrollIntoView: true, userEvent: 'input' });
    return true;
  };

  const view = new EditorView({
    parent: container,
    doc: valor,
    extensions: [
      lineNumbers(),
      history(),
      pythonLanguage,
      indentUnit.of(RECUO),
      indentOnInput(),
      aparencia(),
      keymap.of([
        { key: 'Ctrl-Enter', run: atalho },
        { key: 'Meta-Enter', run: atalho },
        { key: 'Tab', run: recuar },
        ...historyKeymap,
        ...defaultKeymap,
      ]),
      EditorView.contentAttributes.of({
        'aria-label': 'Código Python. Para sair do editor, Esc e depois Tab.',
        tabindex: '0',
      }),
      showPanel.of(() => ({ dom: el('p', { class: 'teclas' }, 'Ctrl+Enter roda · Esc e depois Tab sai') })),
      EditorView.updateListener.of((mudanca) => {
        if (mudanca.docChanged) aoMudar?.(mudanca.state.doc.toString());
      }),
    ],
  });

  return {
    valor: () => view.state.doc.toString(),
    definir: (texto) => view.dispatch({ changes: { from: 0, to: view.state.doc.length, insert: texto } }),
    aoAtalhoRodar: (cb) => {
      rodar = cb;
    },
    fechar: () => view.destroy(),
  };
}

/**
 * Claro ou escuro, como a página está agora, e assim até o editor fechar. O fundo e o texto são os que o
 * próprio navegador usa em cada esquema, para que as cores da sintaxe nunca fiquem sobre o fundo errado.
 */
function aparencia() {
  const escuro = getComputedStyle(document.documentElement).colorScheme === 'dark';
  return [
    EditorView.theme(
      { '&': { colorScheme: escuro ? 'dark' : 'light', backgroundColor: 'Canvas', color: 'CanvasText' } },
      { dark: escuro },
    ),
    syntaxHighlighting(escuro ? oneDarkHighlightStyle : CORES_CLARAS),
  ];
}
