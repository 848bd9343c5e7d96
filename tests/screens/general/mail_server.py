"""A mail server on this machine: mail_server.py FOLDER KIND.

It prints its process and its port. FOLDER gets its certificate and the last letter, with what was told before.
Of its kinds, "good" wants TLS and the login me / wood, "plain" knows no TLS, and "silent" never says a word.
"""
import logging
import os
import signal
import socket
import ssl
import subprocess
import sys
import warnings
from pathlib import Path

from aiosmtpd.controller import Controller
from aiosmtpd.smtp import AuthResult

logging.disable()
warnings.simplefilter("ignore")
folder, kind = Path(sys.argv[1]), sys.argv[2]


def tell(port):
    print(os.getpid(), port, flush=True)
    signal.pause()


def note(name, text):
    (folder / name).write_bytes(text)


class Desk:
    async def handle_DATA(self, server, session, envelope):
        note("letter", envelope.content)
        note("receivers", "\n".join(envelope.rcpt_tos).encode())
        return "250 OK"


def is_known(server, session, envelope, mechanism, data):
    note("login", data.login + b" " + data.password)
    return AuthResult(success=(data.login, data.password) == (b"me", b"wood"))


if kind == "silent":
    listener = socket.create_server(("127.0.0.1", 0))
    tell(listener.getsockname()[1])

certificate, key = folder / "certificate.pem", folder / "key.pem"
subprocess.run(["openssl", "req", "-x509", "-newkey", "ec", "-pkeyopt", "ec_paramgen_curve:prime256v1", "-nodes",
                "-days", "2", "-subj", "/CN=localhost", "-addext", "subjectAltName=DNS:localhost",
                "-keyout", key, "-out", certificate], check=True, capture_output=True)
tls = ssl.create_default_context(ssl.Purpose.CLIENT_AUTH)
tls.load_cert_chain(certificate, key)
options = {"tls_context": tls, "require_starttls": True} if kind == "good" else {"auth_require_tls": False}
with socket.create_server(("127.0.0.1", 0)) as free:
    port = free.getsockname()[1]
Controller(Desk(), hostname="127.0.0.1", port=port, authenticator=is_known, auth_required=True, **options).start()
tell(port)
