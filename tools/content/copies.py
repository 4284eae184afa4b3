"""Scenes, templates and animations go over as they are."""
import os

from .steps import TOP, Files


def Build(output):
    for folder in ("scenes", "templates", "animations"):
        for path in Files("content/" + folder):
            with open(path, "rb") as file:
                output.Write(os.path.relpath(path, os.path.join(TOP, "content")), file.read())
