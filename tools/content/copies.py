"""Scenes, templates and animations go over as they are, if they can be read."""
import os

from .sources import ReadJson
from .steps import TOP, Files


def Build(output):
    for folder in ("scenes", "templates", "animations"):
        for path in Files("content/" + folder):
            ReadJson(path)
            with open(path, "rb") as file:
                output.Write(os.path.relpath(path, os.path.join(TOP, "content")), file.read())
